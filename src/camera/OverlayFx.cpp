#include "camera/OverlayFx.h"

#include "engine/scene/Templates.h"
#include "kit/ExtensionMethods.h"
#include "kit/GameTime.h"
#include "kit/Logging.h"
#include "kit/MiscMethods.h"

using engine::Anchor, engine::Sprite;

Ref<OverlayFx> OverlayFx::instance;

// Commands

struct OverlayFx::BaseCommand {
  virtual ~BaseCommand() = default;
  virtual void Begin(OverlayFx& overlay) { overlay.Show(options); }
  virtual void Update(OverlayFx& overlay, float t) = 0;  // 0 to 1
  virtual void End(OverlayFx& overlay) {}

  float Now() const { return options.useGameTime ? GameTime::time : GameTime::guiTime; }
  float LocalTime() const { return startTime < endTime ? Clamp01((Now() - startTime) / (endTime - startTime)) : 1; }

  float startTime = 0, endTime = 0;
  OverlayOptions options;
  bool hasBegun = false;
};

struct OverlayFx::FadeCommand : BaseCommand {
  FadeCommand(bool isFadeIn, Color color) : isFadeIn(isFadeIn), color(color) {}
  void Update(OverlayFx& overlay, float t) override {
    const Curve& curve = isFadeIn ? overlay.fadeIn : overlay.fadeOut;
    overlay.overlaySprite->color = color.WithAlpha(curve.At(t) * color.a);
  }
  void End(OverlayFx& overlay) override { overlay.overlaySprite->visible = isFadeIn; }

  bool isFadeIn;
  Color color;
};

struct OverlayFx::ColorCommand : BaseCommand {
  ColorCommand(Color start, Color end) : start(start), end(end) {}
  void Update(OverlayFx& overlay, float t) override { overlay.overlaySprite->color = Lerp(start, end, t); }

  Color start, end;
};

struct OverlayFx::BorderCommand : BaseCommand {
  BorderCommand(bool isFadeIn, Color color) : isFadeIn(isFadeIn), color(color) {}
  void Begin(OverlayFx& overlay) override { overlay.SetBordersActive(true); }
  void Update(OverlayFx& overlay, float t) override { overlay.RepositionBorders(isFadeIn, color, t); }
  void End(OverlayFx& overlay) override { overlay.SetBordersActive(isFadeIn); }

  bool isFadeIn;
  Color color;
};

template <class Command>
void OverlayFx::Queue(Command command, float startTime, float time, const OverlayOptions& options) {
  command.startTime = startTime;
  command.endTime = startTime + time;
  command.options = options;
  if (options.removeAllCommandsOfSameType)
    std::erase_if(commands, [](const auto& queued) { return dynamic_cast<Command*>(queued.get()) != nullptr; });
  commands.push_back(std::make_unique<Command>(std::move(command)));
}

void OverlayFx::OnStep() {
  std::erase_if(commands, [this](const auto& command) {
    float now = command->Now();
    if (command->startTime > now) return false;
    if (!std::exchange(command->hasBegun, true)) command->Begin(*this);
    command->Update(*this, command->LocalTime());
    if (command->endTime > now) return false;
    command->End(*this);
    return true;
  });
}

// Creation

OverlayFx::OverlayFx() = default;
OverlayFx::~OverlayFx() = default;

OverlayFx& OverlayFx::Instance() {
  if (!instance) {
    Object* original = engine::Templates::Find("_prefabs/overlayFx");
    if (!original) throw std::runtime_error("the overlay's template is missing");
    instance = &Instantiate(original, {})->Require<OverlayFx>();
  }
  return *instance;
}

namespace {

void HangOn(Object& thing, Anchor point, Object& cam) {
  engine::CameraAnchor* anchor = MiscMethods::FindCameraAnchorComponent(point, cam);
  thing.SetParent(anchor ? &anchor->object() : &cam);
  thing.SetLocalPosition({});
}

}  // namespace

void OverlayFx::AnchorToCamera(Object& cam) { HangOn(object(), Anchor::MiddleCenter, cam); }

void OverlayFx::OnCreate() {
  overlaySprite = &object().Require<Sprite>();
  overlaySprite->color = Color::white.WithAlpha(0);
  overlaySpriteDefaultSortingOrder = overlaySprite->order + 1;
  borderTop = &object().Child("borderTop")->Require<Sprite>();
  borderBottom = &object().Child("borderBottom")->Require<Sprite>();
  SetBordersActive(false);

  engine::Camera* camera = engine::Camera::Main();
  if (!camera) return;
  AnchorToCamera(camera->object());
  HangOn(borderTop->object(), Anchor::UpperCenter, camera->object());
  HangOn(borderBottom->object(), Anchor::LowerCenter, camera->object());
  for (Object* vignette : ExtensionMethods::FindInHierarchyStartingWith(camera->object(), "vignette"))
    if (auto* sprite = vignette->Get<Sprite>()) mainCameraVignetteSprites.push_back(sprite);
  if (!mainCameraVignetteSprites.empty()) startVignetteSpriteAlpha = mainCameraVignetteSprites[0]->color.a;
}

// The sheet of colour

void OverlayFx::Show(const OverlayOptions& options) {
  overlaySprite->visible = true;
  overlaySprite->order = options.sortingOrder.value_or(overlaySpriteDefaultSortingOrder);
  overlaySprite->sortingLayer = options.sortingLayer;
}

void OverlayFx::SetColor(Color color) {
  Show({});
  overlaySprite->color = color;
}

Color OverlayFx::StartColor(Color color, const OverlayOptions& options) const {
  return options.continueFromLast ? overlaySprite->color : color;
}

void OverlayFx::QueueFadeInCommand(float startTime, float time, Color color, const OverlayOptions& options) {
  Queue(FadeCommand(true, StartColor(color, options)), startTime, time, options);
}

void OverlayFx::QueueFadeOutCommand(float startTime, float time, Color color, const OverlayOptions& options) {
  Queue(FadeCommand(false, StartColor(color, options)), startTime, time, options);
}

void OverlayFx::QueueColorCommand(float startTime, float time, Color colorStart, Color colorEnd,
                                  const OverlayOptions& options) {
  Queue(ColorCommand(StartColor(colorStart, options), colorEnd), startTime, time, options);
}

// Borders

void OverlayFx::QueueBorderInCommand(float startTime, float time, Color color, const OverlayOptions& options) {
  Queue(BorderCommand(true, color), startTime, time, options);
}

void OverlayFx::QueueBorderOutCommand(float startTime, float time, Color color, const OverlayOptions& options) {
  Queue(BorderCommand(false, color), startTime, time, options);
}

void OverlayFx::SetBordersActive(bool active) {
  borderTop->object().SetActive(active);
  borderBottom->object().SetActive(active);
}

void OverlayFx::RepositionBorders(bool isFadeIn, Color color, float t) {
  const engine::Camera* main = engine::Camera::Main();
  float zoomedOut = main ? main->StartZoom() / main->zoom : 1;
  float shown = borderTop->LocalBounds().extents.y - FullBorderSize * zoomedOut;
  float y = shown + FullBorderSize * (isFadeIn ? fadeOut : fadeIn).At(t);
  borderTop->object().SetLocalPosition({0, y, 0});
  borderBottom->object().SetLocalPosition({0, -y, 0});
  borderTop->color = borderBottom->color = color.WithAlpha((isFadeIn ? fadeIn : fadeOut).At(t));
}

bool OverlayFx::AreBordersFadedOut() const { return !borderTop->object().IsSelfActive(); }

bool OverlayFx::AreBordersFadingInOrFadedIn() const {
  return std::any_of(commands.begin(), commands.end(),
                     [](const auto& command) {
                       auto* border = dynamic_cast<BorderCommand*>(command.get());
                       return border && border->isFadeIn && border->hasBegun;
                     }) ||
         !AreBordersFadedOut();
}

bool OverlayFx::AreBordersFadedInCompletely() const {
  return std::none_of(
             commands.begin(), commands.end(),
             [](const auto& command) { return command->hasBegun && dynamic_cast<BorderCommand*>(command.get()); }) &&
         !AreBordersFadedOut();
}

Vector3 OverlayFx::BorderBottomPosition() const {
  if (!AreBordersFadedOut()) return borderBottom->object().Position();
  Logging::LogError("borders are faded out so why get the position of the bottom border");
  return {};
}

float OverlayFx::BorderCurrentlyShowingSize() const {
  if (AreBordersFadedOut()) return 0;
  if (AreBordersFadedInCompletely()) return FullBorderSize;
  float top = engine::Camera::Main()->View().Max().y;
  return std::max(0.0f, top - borderTop->Bounds().Min().y);
}

// Vignettes

void OverlayFx::SetCameraVignetteAlpha(float a) {
  for (auto& vignette : mainCameraVignetteSprites)
    if (vignette) vignette->color.a = startVignetteSpriteAlpha * a;
}

float OverlayFx::CameraVignetteAlpha() const {
  return mainCameraVignetteSprites.empty() || !mainCameraVignetteSprites[0] ? 0 : mainCameraVignetteSprites[0]->color.a;
}
