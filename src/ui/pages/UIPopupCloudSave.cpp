#include "ui/pages/UIPopupCloudSave.h"

#include "engine/localisation/Localisation.h"
#include "services/sdk/DravonCloudSave.h"
#include "stage/CleanLevelLoader.h"
#include "ui/pages/UIScreenRoot.h"

namespace VexaUI {

using namespace GameServices;

static std::string ToText(engine::Date date) {
  namespace Localisation = engine::Localisation;
  if (date == engine::Date()) return "-";
  return Localisation::DateTime(engine::Time::ToLocal(date.ToUtc()), Localisation::Code());
}

/// A sign for each stage that is finished, and how many pieces of slates there are.
static std::string ProgressOf(const SaveGame::SaveData& data) {
  using enum SaveGame::StageNames;
  static constexpr std::pair<SaveGame::StageNames, const char*> signs[] = {
      {S1_1, "ruins"}, {S1_2, "thorns"}, {S1_3, "water"}, {S1_4, "insects"}, {S1_5, "fire"}, {S1_6, "sky"}};
  std::string text;
  for (auto [stage, sign] : signs)
    if (std::any_of(data.stageDatas.begin(), data.stageDatas.end(), [stage = stage](const SaveGame::StageData& record) {
          return record.stageName == stage && record.state == SaveGame::StageData::States::Completed;
        }))
      text += std::string("<sprite=\"stageIcons\" name=\"") + sign + "\">";
  size_t slates = 0;
  for (const auto& record : data.stageCollectedSlateIdDatas) slates += record.collectedSlateIds.size();
  if (slates > 0) text += " <sprite=\"_ui/icons\" name=\"slate\"> " + std::to_string(slates);
  return text.empty() ? "-" : text;
}

void UIPopupCloudSave::Describe(Fields& fields) {
  UIScreen::Describe(fields);
  MEMBERS(fields, localDateLabel, localProgressLabel, localNewTagObject, localMoon);
  MEMBERS(fields, cloudDateLabel, cloudProgressLabel, cloudNewTagObject, cloudMoon);
  fields.Operation("OnLocalButtonPressed", &UIPopupCloudSave::OnLocalButtonPressed);
  fields.Operation("OnCloudButtonPressed", &UIPopupCloudSave::OnCloudButtonPressed);
}

bool UIPopupCloudSave::IsNeeded() {
  if (!SaveGameManager::ConflictToResolve()) return false;
  auto* page = UIScreenRoot::Only<UIPopupCloudSave>("popupCloudSave");
  if (page && !page->IsOpen()) page->OpenScreen();
  return page;
}

void UIPopupCloudSave::OnOpen() {
  auto cloud = SaveGameManager::ConflictToResolve();
  if (!cloud) return;
  engine::Date here = SaveGameManager::CurrentSave().LastUpdated, there = cloud->LastUpdated;
  localDateLabel->Set(ToText(here));
  cloudDateLabel->Set(ToText(there));
  localProgressLabel->Set(ProgressOf(SaveGameManager::CurrentSave().Data));
  cloudProgressLabel->Set(ProgressOf(cloud->Data));
  localNewTagObject->SetActive(here > there);
  cloudNewTagObject->SetActive(there > here);
  localMoon->SetSpriteForValue(here >= there ? 1 : 0);
  cloudMoon->SetSpriteForValue(there >= here ? 1 : 0);
}

void UIPopupCloudSave::OnLocalButtonPressed() { Answer(DravonCloudSave::CloudSaveResolution::KeepLocal); }
void UIPopupCloudSave::OnCloudButtonPressed() { Answer(DravonCloudSave::CloudSaveResolution::KeepRemote); }

void UIPopupCloudSave::Answer(DravonCloudSave::CloudSaveResolution resolution) {
  if (!TakesAnswers()) return;
  CloseScreen();
  SaveGameManager::ResolveConflict(resolution);
  if (resolution == DravonCloudSave::CloudSaveResolution::KeepRemote)  // the title looks and sounds as that save has it
    CleanLevelLoader::LoadLevelSynchronous(CleanLevelLoader::StageNames::UI_PreGameMenu);
}

}  // namespace VexaUI
