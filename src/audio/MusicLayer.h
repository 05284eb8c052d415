#pragma once
#include <string>

#include "audio/VolumeFadeGroups.h"
#include "kit/Platform.h"

/// One stem of a stage's music. All stems loop in step, and each is faded in and out while it goes on playing.
/// A stem may have entry and exit points: a fade then waits for the next one.
class MusicLayer {
 public:
  struct Settings {  // authored
    std::string clip;
    float fadeInSpeed = 0.18f, fadeOutSpeed = 0.18f;
    bool keepPlayingWhenZeroVolume = true;       // else it stops when silent, and later starts from its beginning
    std::vector<float> entryPoints, exitPoints;  // seconds

    void Describe(Fields& fields);
  };

  MusicLayer(const Settings& settings, float musicVol, VolumeFadeGroup& group,
             std::shared_ptr<const engine::MixerGroup> mixerGroup);

  void Start(float startVolume, float timeOffset = 0);
  void Stop() { source.Stop(); }
  // A speed of 0 or less means the layer's own.
  void FadeIn(float fadeSpeed);
  void FadeOut(float fadeSpeed, bool useExitPoints);
  void ClearFadeIn();  // forgets a fade-in that still waits for its point
  void Update();

  bool IsPlaying() const { return source.IsPlaying(); }
  float Length() const { return clip ? clip->Length() : 0; }
  bool IsFadeInScheduled() const { return next && next->isFadeIn; }
  bool IsFadeOutScheduled() const { return next && !next->isFadeIn; }
  bool IsFadedInOrFadingIn() const { return IsPlaying() && !source.IsFadedOut() && !source.IsFadingOut(); }

 private:
  struct ScheduledFade {
    bool isFadeIn;
    float speed;
    float point;
    bool waitToLoop;  // the point has passed: the clip must come round first
  };

  void Schedule(bool isFadeIn, float speed, const std::vector<float>& points);
  void FadeNow(bool isFadeIn, float speed);

  Settings settings;
  float musicVol;
  std::shared_ptr<engine::SoundClip> clip;
  FadedSource source;
  std::optional<ScheduledFade> next;
  float lastSeconds = 0;
};

/// The music of every stage: a data asset.
struct StageMusic {
  struct Stage {
    std::string stage;
    std::vector<MusicLayer::Settings> layers;
    int challengeLayer = 0, challengePanicLayer = 0;

    void Describe(Fields& fields);
  };
  std::vector<Stage> stages;

  void Describe(Fields& fields);
};
