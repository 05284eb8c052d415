#pragma once
#include <memory>

namespace Dravon {

/// An answer of the games service that is to be given on the main thread.
class ResponseDispatcher {
 public:
  virtual ~ResponseDispatcher() = default;
  virtual void DispatchResponse() = 0;
};

/// Brings such answers from the games service's threads to the main thread.
namespace ResponseManager {

/// May be called from any thread.
void AddNewResponseFromAnyThread(std::unique_ptr<ResponseDispatcher> dispatcher);
/// Call it on the main thread, once a frame. Answers that are added meanwhile are given, too.
void DispatchResponseOnUiThread();

}  // namespace ResponseManager

}  // namespace Dravon
