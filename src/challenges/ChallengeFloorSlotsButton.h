#pragma once
#include "objects/BaseFloorButton.h"

/// The buttons of challenge floors, one kind for each place: each puffs the dust that lies there. The rooms say which.
template <FxSprite::Clips dust>
class ChallengeFloorSlotsButton : public BaseFloorButton {
 protected:
  FxSprite::Clips DustClip() const override { return dust; }
};

class ChallengeFloorSlotsButton1_2 : public ChallengeFloorSlotsButton<FxSprite::Clips::LevelPortal1_2_ButtonDust> {};
class ChallengeFloorSlotsButton1_3 : public ChallengeFloorSlotsButton<FxSprite::Clips::LevelPortal1_3_ButtonDust> {};
class ChallengeFloorSlotsButton1_4 : public ChallengeFloorSlotsButton<FxSprite::Clips::LevelPortal1_3_ButtonDust> {};
class ChallengeFloorSlotsButton1_5 : public ChallengeFloorSlotsButton<FxSprite::Clips::LevelPortal1_3_ButtonDust> {};
class ChallengeFloorSlotsButton1_6 : public ChallengeFloorSlotsButton<FxSprite::Clips::LevelPortal1_3_ButtonDust> {};
class ChallengeFloorSlotsButton1_7 : public ChallengeFloorSlotsButton<FxSprite::Clips::GreyFloorButton_Dust> {};
