#include "kit/ChallengeTypes.h"

#include <bit>

#include "kit/Logging.h"

namespace ChallengeFloorChallenges {

std::optional<size_t> IndexOf(Tiers tier) {
  auto bits = static_cast<unsigned>(tier);
  if (std::has_single_bit(bits) && tier <= Tiers::Tier4) return std::countr_zero(bits);
  Logging::LogError("unexpected tier: " + engine::NameOf(tier));
  return {};
}

bool ChallengeCombo::Spans(const ChallengeCombo& other) const {
  bool admitsNone = modifiers == Modifiers::None || noneModifierAllowed;
  bool otherAdmitsNone = other.modifiers == Modifiers::None || other.noneModifierAllowed;
  return (timeChallenge || !other.timeChallenge) && playerPearlBehaviour == other.playerPearlBehaviour &&
         (admitsNone || !otherAdmitsNone) && Has(modifiers, other.modifiers);
}

std::string ChallengeCombo::ToString() const {
  auto text = [](bool flag) { return flag ? "True" : "False"; };
  return std::string("time: ") + text(timeChallenge) +
         " player pearl behaviour: " + engine::NameOf(playerPearlBehaviour) +
         " modifiers: " + engine::NameOf(modifiers) + " none modifier allowed: " + text(noneModifierAllowed);
}

void ChallengeCombo::Describe(Fields& fields) {
  MEMBERS(fields, timeChallenge, playerPearlBehaviour);
  MEMBERS(fields, modifiers, noneModifierAllowed);
}

void ChallengeTweaks::Describe(Fields& fields) { MEMBERS(fields, timeScale); }

}  // namespace ChallengeFloorChallenges
