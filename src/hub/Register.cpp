#include "hub/portals/LevelPortal.h"
#include "hub/portals/LevelPortalBackgroundStar.h"
#include "hub/portals/PortalRoom.h"
#include "hub/portals/SubLevelPortalManager.h"
#include "hub/power/EnergyCable.h"
#include "hub/power/EnergyCableConnector.h"
#include "hub/power/PowerBlock.h"
#include "hub/rooms/ElevatorToEndlessPowerUpTrigger.h"
#include "hub/rooms/PearlRoom.h"
#include "hub/rooms/TrophyRoom.h"
#include "hub/slates/Shrine.h"
#include "hub/slates/StorySlateGroup.h"
#include "hub/slates/StorySlateScreen.h"
#include "hub/tale/Animatics.h"
#include "hub/tale/EndSequence.h"
#include "hub/tale/Ending.h"
#include "hub/tale/ExitDoor.h"
#include "hub/tale/FallSequenceBackgroundElement.h"
#include "hub/tale/FallSequenceTrigger.h"
#include "hub/tale/FoxHubPortal.h"
#include "hub/tale/FoxTutorial.h"
#include "hub/tale/GoodEnding.h"
#include "hub/tale/TopExitSequence.h"
#include "hub/tale/TopExitSequenceStar.h"
#include "kit/Notices.h"

void RegisterHub() {
  Register<LevelPortalButton>({.create = 400});  // before its owners
  Register<PortalRoom>({.create = 450});         // it chooses where its portals lead
  Register<LevelPortal>({.first = 400});         // before the classes that tell it what to do
  Register<EnergyCable>({.create = 450});
  Register<EnergyCableConnector>({.create = 450});
  Register<LevelPortalBackgroundStar>();
  Register<SubLevelPortalManager>();
  Register<Teleporter>();
  Register<PowerBlock>();
  Register<PearlRoom>();
  Register<TrophyRoomButton>({.create = 400});
  Register<TrophyRoom>();
  Register<Trinket>();
  Register<ElevatorToEndlessPowerUpTrigger>();
  Register<Shrine>();
  Register<ShrineSlate>();
  Register<StorySlateGroup>();
  Register<StorySlateScreen>();
  Register<StorySlateBackground>();
  Register<StorySlateSideArrow>();
  Register<StorySlate>();
  Register<StorySlatePiece>();
  Register<FoxHubPortal>();
  using Notices::AddLoopVolume;
  AddLoopVolume(AmbientLoop::PortalWater, &LevelPortal::FindWaterSoundEmitterLoopVolume);
  AddLoopVolume(AmbientLoop::PortalLava, &LevelPortal::FindLavaSoundEmitterLoopVolume);
  Notices::mainCharacterSpawn.Add(Notices::Spawn::Teleporter, &Teleporter::BeginAnew);
  Register<FallSequenceTrigger>();
  Register<FallSequenceBackgroundElement>();
  Register<TopExitSequence>();
  Register<TopExitSequenceStar>({.late = 600});
  Register<EndSequence>();
  Register<ExitDoor>();
  Register<Ending>();
  Register<GoodEnding>();
  Register<FoxHubAlternateEnding>();
  Register<FoxTutorial>();
  Register<AnimationSequence>();
  Register<AnimaticMovement>();
  Register<Notes>();
}
