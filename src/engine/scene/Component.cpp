#include "engine/scene/Component.h"

#include "engine/scene/Living.h"

namespace engine {

void Component::SetEnabled(bool newEnabled) {
  enabled = newEnabled;
  Living::Settle(*this);
}

bool Component::IsActiveAndEnabled() const { return enabled && holder->IsActive(); }
void Component::Remove() { Living::Remove(*this); }

RoutineHandle Component::StartRoutine(Routine routine) { return Routines::Start(*this, std::move(routine)); }
void Component::StopRoutine(const RoutineHandle& routine) { Routines::Stop(routine); }
void Component::StopRoutines() { Routines::StopAll(*this); }
void Component::CallAfter(float seconds, std::function<void()> call) {
  Routines::CallAfter(*this, seconds, std::move(call));
}
void Component::CancelCalls() { Routines::CancelCalls(*this); }

}  // namespace engine
