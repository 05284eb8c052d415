#include "hub/portals/LevelPortal.h"
#include "hub/power/EnergyCable.h"
#include "hub/power/EnergyCableConnector.h"
#include "hub/power/PowerBlock.h"
#include "hub/slates/Shrine.h"
#include "hub/slates/StorySlateGroup.h"
#include "hub/tale/FoxHubPortal.h"

void RegisterHub() {
  Register<LevelPortal>();
  Register<EnergyCable>();
  Register<EnergyCableConnector>();
  Register<PowerBlock>();
  Register<Shrine>();
  Register<StorySlateGroup>();
  Register<StorySlate>();
  Register<StorySlatePiece>();
  Register<FoxHubPortal>();
}
