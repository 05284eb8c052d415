#pragma once
#include "engine/scene/Scene.h"
#include "engine/sprites/Sprite.h"
#include "engine/sprites/SpriteAnimation.h"

namespace engine {

/// Plays clips on the sprite of its object.
class SpriteAnimator : public Component {
 public:
  std::shared_ptr<SpriteAnimation> library;
  ClipRef defaultClip;

  void Describe(Fields& fields) override;
  ClipRef Find(std::string_view name) const { return library ? library->Find(name) : nullptr; }

  void Play(const ClipRef& clip);  // goes on when it already plays
  /// Always restarts. A rate of 0 means the clip's own.
  void PlayFrom(const ClipRef& clip, float seconds = 0, float rate = 0);
  // The same, by the names of clips in the library
  void Play(std::string_view clip) { Play(Find(clip)); }
  void PlayFrom(std::string_view clip, float seconds = 0, float newRate = 0) { PlayFrom(Find(clip), seconds, newRate); }
  void Stop() { playing = false; }  // keeps the frame shown
  void SetPaused(bool newPaused) { paused = newPaused; }
  // By hand: raises no event, and of another clip than the current one it also stops that.
  void ShowFrame(int frame);
  void ShowFrame(const ClipRef& clip, int frame);

  bool IsPlaying() const { return playing; }
  bool IsPlaying(const ClipRef& clip) const { return playing && clip && clip == current; }
  bool IsPlaying(std::string_view clip) const { return playing && current->name == clip; }
  const ClipRef& Current() const { return current; }
  int FrameIndex() const { return frame; }
  float Seconds() const;  // since the clip's start, at the present rate
  float Share() const;    // of the clip that is over, 0 to 1
  float Rate() const { return rate; }
  void SetRate(float newRate) { rate = newRate; }  // without a restart; 0 stands still and still plays
  void ResetRate() { rate = current ? current->rate : 0; }

  Event<SpriteAnimator&, const Clip&, int> onFrameEvent;
  Event<SpriteAnimator&, const Clip&> onCompleted;
  /// For the present play only: another play forgets it.
  void OnCompleteOnce(Callback<void()> callback) { onceCompleted = std::move(callback); }

  Sprite& ShownOn() const { return *sprite; }

 protected:
  void OnCreate() override;
  void OnLateStep() override { Advance(FrameTime()); }
  virtual float FrameTime() const;  // scaled frame time

 private:
  void Advance(float time);
  void Display(int newFrame);
  void Enter(int newFrame);  // by running time, with its event

  Ref<Sprite> sprite;
  ClipRef current;
  float position = 0;  // frames since the clip's start, also of earlier rounds
  float rate = 0;
  int frame = 0;
  bool playing = false, paused = false;
  bool firstFrameIsDue = false;  // its event comes with the first step
  uint32_t plays = 0;            // tells whether a handler has started another play
  Callback<void()> onceCompleted;
  std::string defaultClipName;
};

}  // namespace engine
