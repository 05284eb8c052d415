#pragma once
#include <functional>

/// Work beside the main thread. Scenes, components, references and callbacks belong to the main thread alone.
/// Answers that come later: Promise.h.
namespace engine::Tasks {

/// In the next frame, before all steps. Calls keep the order in which they came, from whatever thread.
void OnMain(std::function<void()> call);
/// On another thread, at once if one is free. Work may block on an answer: others take its place.
void OnWorker(std::function<void()> work);
bool IsMain();

/// The calling thread is the main one from now on, and runs the calls given to it in every frame.
void Open();
/// Blocks until all work is done that doesn't itself wait for an answer.
void Finish();

}  // namespace engine::Tasks
