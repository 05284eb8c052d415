/*
 * Stores each link that reaches the game in one kept component, where the newest replaces the one
 * before.
 */
#include "services/sdk/DravonDeepLinkHandler.h"

#include "services/sdk/DvLog.h"

namespace Dravon {

void DravonDeepLinkHandler::OnCreate() {
  DvLog::Log("DravonDeepLinkHandler awake");
  // A second component destroys its object before it registers, so links keep reaching one
  // listener.
  if (Instance) return object().Destroy();
  Instance = this;
  engine::Device::onLink.Add({this, &DravonDeepLinkHandler::onDeepLinkActivated});
  if (std::string first = engine::Device::FirstLink(); !first.empty()) onDeepLinkActivated(first);
  engine::Scenes::Keep(object());
}

void DravonDeepLinkHandler::onDeepLinkActivated(std::string_view url) {
  deeplinkURL = url;
  DvLog::Log("deeplinkURL = " + deeplinkURL);
}

}  // namespace Dravon
