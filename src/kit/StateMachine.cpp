#include "kit/StateMachine.h"

#include "kit/GameTime.h"

float StateClock::Time() { return GameTime::time; }
float StateClock::Delta() { return GameTime::deltaTime; }
