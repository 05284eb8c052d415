#include "hub/tale/MainLoopBeachLevel.h"

#include "audio/AudioManager.h"
#include "audio/AudioPlayer.h"
#include "effects/SpriteEffects.h"
#include "heroine/Controls.h"
#include "heroine/MainCharacterMove.h"
#include "kit/MiscMethods.h"
#include "ui/play/UICutsceneBorders.h"
#include "ui/tale/BeachLogo.h"

using VexaUI::TakenScreen;

MainLoop::BeachLevel::BeachLevel() {
  constexpr float margin = 0.2f;
  if (Object* found = engine::Scenes::Find("UIBeachLogo")) logo = found->Get<VexaUI::UIBeachLogo>();
  if (Object* found = engine::Scenes::Find("blackStart")) blackSprite = found->Get<FadeSprite>();
  engine::Camera* camera = engine::Camera::Main();
  if (!blackSprite || !camera) return;
  Object& black = blackSprite->object();
  black.SetPosition({camera->object().Position().x, black.Position().y, black.Position().z});
  float width = MiscMethods::CalculateCameraBounds(1, 1, *camera).Size().x + margin;
  black.SetLocalScale({std::max(1.0f, width / blackSprite->GetSpriteBounds().Size().x), black.LocalScale().y, 1});
}

void MainLoop::BeachLevel::Update() {
  constexpr float dawnTime = 6, footOfTheHouse = 47;
  MainCharacterMove& heroine = *MainCharacterMove::Instance();
  if (heroine.HasStartedWakingUp() && !std::exchange(hasFadedOutBlackSprite, true) && blackSprite)
    blackSprite->StartFading(FadeSprite::FadeTypes::Out, dawnTime);
  if (isWalking || heroine.object().Position().x < footOfTheHouse) return;
  isWalking = true;
  screen.Take(TakenScreen::Gear);
  WalkIntoTheDark();
}

void MainLoop::BeachLevel::WalkIntoTheDark() const {
  constexpr float forGood = 200;
  MainCharacterMove::Instance()->Controls().WalkForTime(1, forGood);
  AudioManager::FadeOutMusicLayer(AudioManager::MusicLayerNames::Layer0, 1, true);
  AudioPlayer::beachTempleEntrance.Play();
  if (logo) logo->Show();
  VexaUI::UICutsceneBorders::ShowWhiteBorders(true, 1);
}
