#include "ui/UIPopupCloudSave.h"

#include "engine/scene/Templates.h"
#include "services/SaveGameManager.h"
#include "services/sdk/DravonCloudSave.h"

namespace VexaUI {

using namespace GameServices;
using Resolution = DravonCloudSave::CloudSaveResolution;

static std::string ToText(engine::Date date) {
  if (date == engine::Date()) return "-";
  engine::Time::LocalTime local = engine::Time::ToLocal(date.ToUtc());
  char text[40];
  std::snprintf(text, sizeof text, "%d-%02d-%02d %02d:%02d", local.year, local.month, local.day, local.hour,
                local.minute);
  return text;
}

void UIPopupCloudSave::Describe(Fields& fields) {
  MEMBERS(fields, localDateLabel, cloudDateLabel, localNewTagObject, cloudNewTagObject);
  fields.Operation("OnLocalButtonPressed", &UIPopupCloudSave::OnLocalButtonPressed);
  fields.Operation("OnCloudButtonPressed", &UIPopupCloudSave::OnCloudButtonPressed);
}

bool UIPopupCloudSave::IsNeeded() {
  static Ref<UIPopupCloudSave> instance;
  auto cloud = SaveGameManager::ConflictToResolve();
  if (cloud && !instance) {
    instance = Instantiate(engine::Templates::Find("_prefabs/_ui/popupCloudSave"), {})->Get<UIPopupCloudSave>();
    engine::Date here = SaveGameManager::CurrentSave().LastUpdated, there = cloud->LastUpdated;
    instance->OpenScreen(ToText(here), here > there, ToText(there), there > here);
  }
  return cloud.has_value();
}

void UIPopupCloudSave::OpenScreen(const std::string& localDate, bool localIsNewer, const std::string& cloudDate,
                                  bool cloudIsNewer) {
  localDateLabel->Set(localDate);
  cloudDateLabel->Set(cloudDate);
  localNewTagObject->SetActive(localIsNewer);
  cloudNewTagObject->SetActive(cloudIsNewer);
}

void UIPopupCloudSave::OnLocalButtonPressed() {
  object().Destroy();
  SaveGameManager::ResolveConflict(Resolution::KeepLocal);
}

void UIPopupCloudSave::OnCloudButtonPressed() {
  object().Destroy();
  SaveGameManager::ResolveConflict(Resolution::KeepRemote);
}

}  // namespace VexaUI
