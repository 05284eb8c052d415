#include "ui/pages/UIPopupCloudSave.h"

#include "services/sdk/DravonCloudSave.h"
#include "ui/pages/UIScreenRoot.h"

namespace VexaUI {

using namespace GameServices;

static std::string ToText(engine::Date date) {
  if (date == engine::Date()) return "-";
  engine::Time::LocalTime local = engine::Time::ToLocal(date.ToUtc());
  char text[40];
  std::snprintf(text, sizeof text, "%d-%02d-%02d %02d:%02d", local.year, local.month, local.day, local.hour,
                local.minute);
  return text;
}

void UIPopupCloudSave::Describe(Fields& fields) {
  UIScreen::Describe(fields);
  MEMBERS(fields, localDateLabel, cloudDateLabel, localNewTagObject, cloudNewTagObject);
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
  localNewTagObject->SetActive(here > there);
  cloudNewTagObject->SetActive(there > here);
}

void UIPopupCloudSave::OnLocalButtonPressed() { Answer(DravonCloudSave::CloudSaveResolution::KeepLocal); }
void UIPopupCloudSave::OnCloudButtonPressed() { Answer(DravonCloudSave::CloudSaveResolution::KeepRemote); }

void UIPopupCloudSave::Answer(DravonCloudSave::CloudSaveResolution resolution) {
  if (!TakesAnswers()) return;
  CloseScreen();
  SaveGameManager::ResolveConflict(resolution);
}

}  // namespace VexaUI
