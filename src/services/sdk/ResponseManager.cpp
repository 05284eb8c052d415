#include "services/sdk/ResponseManager.h"

#include <deque>
#include <mutex>

namespace Dravon {

namespace {

std::mutex queueMutex;
std::deque<std::unique_ptr<ResponseDispatcher>> responseQueue;

std::unique_ptr<ResponseDispatcher> TakeFirst() {
  std::lock_guard lock(queueMutex);
  if (responseQueue.empty()) return nullptr;
  auto first = std::move(responseQueue.front());
  responseQueue.pop_front();
  return first;
}

}  // namespace

void ResponseManager::AddNewResponseFromAnyThread(std::unique_ptr<ResponseDispatcher> dispatcher) {
  std::lock_guard lock(queueMutex);
  responseQueue.push_back(std::move(dispatcher));
}

void ResponseManager::DispatchResponseOnUiThread() {
  while (auto first = TakeFirst()) first->DispatchResponse();
}

}  // namespace Dravon
