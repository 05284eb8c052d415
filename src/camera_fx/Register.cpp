#include "camera_fx/Bump.h"
#include "camera_fx/FloorShadow.h"
#include "camera_fx/FxSprite.h"
#include "camera_fx/LiquidStreamBubbles.h"
#include "frame/Notices.h"

void RegisterCameraFx() {
  using engine::Register;
  Register<Bump>({.late = 510});
  Register<FxSprite>();
  Register<FloorShadow>();
  Register<DrawShadows>({.late = 700});
  Register<LiquidStreamBubbles>();
  Notices::levelAboutToUnload.Add(9, FxSprite::OnLevelAboutToUnload);
  Notices::levelAboutToUnload.Add(19, FloorShadow::OnLevelAboutToUnload);
}
