#include "engine/device/CrashReports.h"

#include <execinfo.h>
#include <fcntl.h>
#include <unistd.h>

#include <atomic>
#include <csignal>
#include <deque>
#include <mutex>

#include "engine/files/Files.h"

namespace engine::CrashReports {

namespace {

constexpr size_t mostBreadcrumbs = 100;

struct State {
  std::mutex mutex;
  std::string projectKey;  // empty until the start
  std::map<std::string, std::map<std::string, std::string>> sections;
  std::deque<std::string> breadcrumbs;
  std::set<std::string, std::less<>> reported;
};

State& Get() {
  static auto* state = new State;
  return *state;
}

Path File() { return Files::DataFolder() / "crash-reports"; }

// A crashed program can't be trusted to put a text together. So the next report always lies ready: two texts take
// turns, and the crash takes the one that is whole.
std::string ready[2];
std::atomic<const std::string*> whole;
char crashFile[4096];

void Prepare() {
  const State& state = Get();
  if (state.projectKey.empty()) return;
  std::string& text = ready[whole == &ready[0]];
  text = "project " + state.projectKey + '\n';
  for (auto& [section, values] : state.sections) {
    text += section + '\n';
    for (auto& [name, value] : values) text += "  " + name + ": " + value + '\n';
  }
  text += "breadcrumbs\n";
  for (const std::string& breadcrumb : state.breadcrumbs) text += "  " + breadcrumb + '\n';
  whole = &text;
}

constexpr std::pair<int, std::string_view> crashes[] = {{SIGSEGV, "crash: bad access to memory\n"},
                                                        {SIGBUS, "crash: bad access to memory\n"},
                                                        {SIGFPE, "crash: impossible division\n"},
                                                        {SIGILL, "crash: impossible instruction\n"},
                                                        {SIGABRT, "crash: the program gave up\n"}};

void WriteCrash(int signal) {
  int file = open(crashFile, O_WRONLY | O_CREAT | O_APPEND, 0600);
  const std::string& text = *whole;
  void* calls[64];
  for (auto [number, reason] : crashes)
    if (number == signal && write(file, reason.data(), reason.size()) < 0) break;
  if (write(file, text.data(), text.size()) >= 0) backtrace_symbols_fd(calls, backtrace(calls, 64), file);
  close(file);
  raise(signal);  // the usual end: this handler serves once
}

}  // namespace

void Start(std::string_view projectKey) {
  std::lock_guard lock(Get().mutex);
  Get().projectKey = projectKey;
  Prepare();
  std::string file = File();
  if (file.size() >= sizeof crashFile) return;
  file.copy(crashFile, file.size());
  std::error_code error;  // without a folder there are no reports, but there is a game
  std::filesystem::create_directories(Files::DataFolder(), error);
  void* first;
  backtrace(&first, 1);  // loads what it needs while that is still safe
  struct sigaction action {};
  action.sa_handler = WriteCrash;
  action.sa_flags = static_cast<int>(SA_RESETHAND);
  for (auto [signal, reason] : crashes) sigaction(signal, &action, nullptr);
}

void Set(std::string_view section, std::string_view name, std::string value) {
  std::lock_guard lock(Get().mutex);
  Get().sections[std::string(section)][std::string(name)] = std::move(value);
  Prepare();
}

void LeaveBreadcrumb(std::string_view text) {
  std::lock_guard lock(Get().mutex);
  Get().breadcrumbs.emplace_back(text);
  if (Get().breadcrumbs.size() > mostBreadcrumbs) Get().breadcrumbs.pop_front();
  Prepare();
}

void Report(std::string_view error) {
  std::lock_guard lock(Get().mutex);
  if (!whole || !Get().reported.emplace(error).second) return;
  Files::Append(File(), "error: " + std::string(error) + '\n' + *whole);
}

}  // namespace engine::CrashReports
