/*
 * Runs a frame as a fixed sequence, in which the calls registered for each phase alternate with
 * steps, routines, burial and scene changes. Calls of one phase run in the order of their
 * registration.
 */
#include "engine/scene/Frames.h"

#include "engine/scene/Living.h"
#include "engine/scene/Templates.h"
#include "engine/scene/World.h"
#include "engine/time/Time.h"

namespace engine {

namespace {

std::array<std::vector<void (*)()>, static_cast<size_t>(Phase::Count)> phases;

void RunPhase(Phase phase) {
  for (auto* call : phases[static_cast<size_t>(phase)]) {
    // Caught around each call, so that one that throws doesn't keep the later ones from running.
    try {
      call();
    } catch (const std::exception& error) {
      ReportFailure(nullptr, error.what());
    }
  }
}

}  // namespace

void Frames::At(Phase phase, void (*call)()) { phases[static_cast<size_t>(phase)].push_back(call); }

void Frames::Run(float seconds) {
  Time::BeginFrame(seconds);
  RunPhase(Phase::Input);
  RunPhase(Phase::Pointer);
  Passes::FirstRuns();
  Passes::Steps();
  Routines::Continue();
  Routines::RunCalls();
  RunPhase(Phase::Tweens);
  RunPhase(Phase::Animation);
  // Once more, for components that appeared since the steps, so that their first run precedes the
  // late steps.
  Passes::FirstRuns();
  Passes::LateSteps();
  RunPhase(Phase::Layout);
  RunPhase(Phase::Drawing);
  Routines::ContinueAfterDrawing();
  // Objects destroyed during the frame keep their memory until here.
  Living::Bury();
  World::ApplyChanges();
  Templates::ReportMissing();
}

void Frames::Quit() {
  World::Quit();
  RunPhase(Phase::Quit);
}

}  // namespace engine
