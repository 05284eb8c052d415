#include "stage/EmptyScene.h"

#include "engine/sprites/SpriteAnimator.h"
#include "engine/text/Text.h"
#include "engine/time/Time.h"
#include "kit/MiscMethods.h"
#include "kit/StateMachine.h"
#include "services/SaveGame.h"
#include "stage/CleanLevelLoader.h"
#include "ui/pages/UIScreenTitle.h"

using engine::Time::Now;

// The game clock stands still here, so all of it runs on the engine's time.
struct EmptyScene::States : StatesOf<EmptyScene::States, EmptyScene> {
  explicit States(EmptyScene& scene) : StatesOf(scene) { Start<Idling>(); }

  struct Idling : BaseState {};

  struct Appearing : BaseState {
    void begin() override {
      startTime = Now();
      Thing().SetAlpha(0);
      loading = CleanLevelLoader::LoadLevelFromEmptyScene();
    }
    void update(float) override {
      float alpha = engine::Clamp01((Now() - startTime) / 0.2f);
      Thing().SetAlpha(alpha);
      if (alpha == 1) SwitchTo<Loading>(loading);
    }
    engine::LoadOperation loading;
  };

  struct Loading : BaseState {
    void begin() override { startTime = Now(); }
    void Initialize(const engine::LoadOperation& operation) { loading = operation; }
    void update(float) override {
      if (loading.IsDone() && Now() - startTime > 1.5f) return SwitchTo<Disappearing>();
      if (!loading.HasFailed()) return;
      SwitchTo<Idling>();
      constexpr auto landing = CleanLevelLoader::StageNames::UI_PreGameMenu;
      Logging::LogError("the stage could not be loaded");
      if (CleanLevelLoader::CurrentStageName() != landing) CleanLevelLoader::LoadLevelAfterCleaning(landing);
    }
    engine::LoadOperation loading;
  };

  struct Disappearing : BaseState {
    void begin() override {
      startTime = Now();
      Thing().camera->clear = engine::Clear::Nothing;  // the stage shows through
      Thing().loadingSprite->visible = false;          // she is there herself now
    }
    void update(float) override {
      float passed = engine::Clamp01((Now() - startTime) / 0.1f);
      Thing().SetAlpha(1 - passed);
      if (passed == 1) SwitchTo<Idling>();
    }
    void end(StateType) override {
      isVisible = false;
      CleanLevelLoader::UnloadEmptyScene();
    }
  };
};

void EmptyScene::Describe(Fields& fields) {
  MEMBERS(fields, camera, background, loadingSprite, canvasGroup);
  MEMBERS(fields, loadingLabel, endlessModeLabel, bonusLabel, locationLabel);
}

void EmptyScene::OnFirstRun() {
  isVisible = true;
  PrepareCamera();
  ShowWhatLoads();
  states.Make(*this);
  states->SwitchTo<States::Appearing>();
}

void EmptyScene::PrepareCamera() {
  camera->background = CleanLevelLoader::EmptySceneBackgroundColor();
  MiscMethods::SetCameraScale(*camera, MiscMethods::CameraTypes::Normal);
  float width = MiscMethods::CalculateCameraBounds(1, 1, *camera).Size().x + 0.2f;
  background->object().SetLocalScale({std::max(1.0f, width / background->Bounds().Size().x), 1, 1});
}

void EmptyScene::ShowWhatLoads() {
  using enum CleanLevelLoader::StageNames;
  CleanLevelLoader::StageNames stage = CleanLevelLoader::NextStageToLoad();
  Color color = CleanLevelLoader::EmptySceneBackgroundColor();
  bool hasTitle = stage > S1_0 && stage < S1_7insects;

  loadingSprite->visible = hasTitle || stage == Beach || (stage == S1_0 && color != Color::white);
  // Without her in it, the sky would only flash up between two blacks.
  background->visible = loadingSprite->visible && color == Color::black && stage != Beach;
  if (stage == Beach)
    if (auto* animator = loadingSprite->object().Get<SpriteAnimator>()) {
      engine::ClipRef clip = animator->Find("faintFalling");
      if (clip) animator->PlayFrom(clip, 9 / clip->rate);
    }

  loadingLabel->object().SetActive(hasTitle);
  endlessModeLabel->object().SetActive(stage == S1_7);
  bonusLabel->object().SetActive(stage == S1_3B || stage == S1_4B);
  locationLabel->object().SetActive(hasTitle);
  if (!hasTitle) return;
  stage = stage == S1_7 ? SaveGame::GetLevelGenerationData().activeBiomeStageName : CleanLevelLoader::Overridden(stage);
  locationLabel->ShowPlace(stage);
}

void EmptyScene::OnStep() {
  float time = engine::Time::UnscaledNow();
  Object& bobbing = loadingSprite->object();
  Vector3 place = bobbing.LocalPosition();
  bobbing.SetLocalPosition({place.x, 0.15f * std::sin(2 * time), place.z});
  states->stateMachine.update(engine::Time::Delta());
  loadingLabel->Text().color.a = 0.5f + 0.5f * std::sin(time);
}

void EmptyScene::SetAlpha(float alpha) {
  sceneAlpha = alpha;
  for (auto* sprite : object().AllBelow<engine::Sprite>()) sprite->color.a = alpha;
  canvasGroup->alpha = alpha;
}
