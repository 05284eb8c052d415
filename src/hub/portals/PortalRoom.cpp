#include "hub/portals/PortalRoom.h"

#include "enemies/insects/BouncyFlower.h"
#include "heroine/MainCharacterMove.h"
#include "hub/portals/LevelPortal.h"
#include "levelgen/Progression.h"
#include "pickups/TriggerPickup.h"
#include "services/SaveGame.h"

std::vector<PortalRoom::StageNames> PortalRoom::FindPossibleTeleportingBiomes() {
  const SaveGame::LevelGenerationData& progress = SaveGame::GetLevelGenerationData();
  if (progress.progressionRank == LevelGeneration::ProgressionRanks::End) return {};
  auto biomes = LevelGeneration::FindUnlockedBiomesForProgressionRank(progress.progressionRank);
  std::erase(biomes, progress.activeBiomeStageName);
  return biomes;
}

void PortalRoom::OnCreate() {
  std::vector<StageNames> biomes = FindPossibleTeleportingBiomes();
  for (LevelPortal* portal : object().AllBelow<LevelPortal>()) {
    if (biomes.empty()) {
      portal->object().SetActive(false);
      continue;
    }
    auto chosen = biomes.begin() + Random::Range(0, static_cast<int>(biomes.size()));
    portal->stageName = *chosen;
    biomes.erase(chosen);
  }
}

void Teleporter::OnCreate() {
  triggerPickup = object().Get<TriggerPickup>();
  if (!triggerPickup) Logging::LogError(object().name + " expects a TriggerPickup component");
  teleportTo = object().Child("teleportTo");
}

void Teleporter::OnStep() {
  if (hasTeleported || !triggerPickup || !triggerPickup->HasBeenEntered()) return;
  hasTeleported = true;
  Vector2 offset = Flat(teleportTo->Position() - object().Position());
  if (teleportWith) {
    teleportWith->SetPosition({Flat(teleportWith->Position()) + offset, 0});
    for (auto* flower : teleportWith->AllBelow<BouncyFlower>()) flower->OnTeleport(offset);
  }
  MainCharacterMove::Instance()->TeleportToPosition(offset);
}

void Teleporter::BeginAnew() {
  hasTeleported = false;
  if (triggerPickup) triggerPickup->Arm();
}
