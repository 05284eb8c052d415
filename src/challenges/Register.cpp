#include "kit/Platform.h"

void RegisterChallenges() {
  UNBUILT();  // the machine that names the rule, the exits, and the rooms of the stages
}
