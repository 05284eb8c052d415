#pragma once
#include "engine/graphics/CameraAnchor.h"
#include "engine/sprites/Sprite.h"
#include "kit/Platform.h"

/// How a command of the overlay is queued.
struct OverlayOptions {
  bool removeAllCommandsOfSameType = true;  // fades in and out are one type
  bool continueFromLast = false;            // begins with the overlay's present colour
  bool useGameTime = true;                  // otherwise it also runs while play is paused
  std::optional<int> sortingOrder = {};     // none: above everything else of the game
  engine::SortingLayer sortingLayer = engine::SortingLayer::Gui;
};

/// Everything that covers the whole view: a sheet of colour that fades the picture in and out, two letterbox borders,
/// and the vignettes below the camera.
///
/// Commands wait in a queue for their time. Start times are those of the clock that the command uses, so "now" is
/// `GameTime::time`:
///
///   OverlayFx::Instance().QueueFadeInCommand(GameTime::time, 1.5f, Color::black);       // the picture goes black
///   OverlayFx::Instance().QueueFadeOutCommand(GameTime::time + 2, 0.5f, Color::black,   // and comes back
///                                             {.removeAllCommandsOfSameType = false});
class OverlayFx : public Component {
 public:
  static constexpr float FullBorderSize = 0.5f;  // units of the view that each border covers

  /// Made when it is first asked for in a scene.
  static OverlayFx& Instance();

  OverlayFx();
  ~OverlayFx() override;
  void Describe(Fields& fields) override { MEMBERS(fields, fadeIn, fadeOut); }

  /// The colour stays when a fade in is over.
  void QueueFadeInCommand(float startTime, float time, Color color, const OverlayOptions& options = {});
  void QueueFadeOutCommand(float startTime, float time, Color color, const OverlayOptions& options = {});
  void QueueColorCommand(float startTime, float time, Color colorStart, Color colorEnd,
                         const OverlayOptions& options = {});
  void SetColor(Color color);  // at once
  bool IsOverlayVisible() const { return overlaySprite->visible; }

  void QueueBorderInCommand(float startTime, float time, Color color, const OverlayOptions& options = {});
  void QueueBorderOutCommand(float startTime, float time, Color color, const OverlayOptions& options = {});
  /// Places the borders as a command would at that share of its time.
  void RepositionBorders(bool fadeIn, Color color, float t);
  bool AreBordersFadedOut() const;
  bool AreBordersFadingInOrFadedIn() const;
  bool AreBordersFadedInCompletely() const;
  Vector3 BorderBottomPosition() const;
  float BorderCurrentlyShowingSize() const;

  /// `a` is a share of what was authored.
  void SetCameraVignetteAlpha(float a);
  float CameraVignetteAlpha() const;

  void AnchorToCamera(Object& cam);

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  struct BaseCommand;
  struct FadeCommand;
  struct ColorCommand;
  struct BorderCommand;

  template <class Command>
  void Queue(Command command, float startTime, float time, const OverlayOptions& options);
  Color StartColor(Color color, const OverlayOptions& options) const;
  void Show(const OverlayOptions& options);
  void SetBordersActive(bool active);

  static Ref<OverlayFx> instance;

  Curve fadeIn, fadeOut;  // 0 to 1 and back
  Ref<engine::Sprite> overlaySprite, borderTop, borderBottom;
  int overlaySpriteDefaultSortingOrder = 0;
  std::vector<Ref<engine::Sprite>> mainCameraVignetteSprites;
  float startVignetteSpriteAlpha = 1;
  std::vector<std::unique_ptr<BaseCommand>> commands;
};
