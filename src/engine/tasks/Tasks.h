#pragma once
#include <functional>

/// Work beside the main thread. Scenes, components, references and callbacks belong to the main thread alone.
/// Answers that come later: Promise.h.
namespace engine::Tasks {

/// Makes a call on the main thread in the next frame, before all steps. Calls keep their order, whatever their thread.
void OnMain(std::function<void()> call);
/// Does work on another thread, at once if one is free. It may block on an answer: another thread takes its place.
void OnWorker(std::function<void()> work);
bool IsMain();

/// The calling thread is the main one from now on, and runs the calls given to it in every frame.
void Open();
/// Blocks until all work is done that doesn't itself wait for an answer.
void Finish();

}  // namespace engine::Tasks
