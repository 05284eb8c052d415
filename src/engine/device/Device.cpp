#include "engine/device/Device.h"

#include <SDL2/SDL_clipboard.h>
#include <SDL2/SDL_error.h>
#include <SDL2/SDL_locale.h>
#include <SDL2/SDL_misc.h>
#include <SDL2/SDL_stdinc.h>

#include <cstdio>
#include <mutex>
#include <string>
#include <unordered_map>

#include "engine/device/Window.h"
#include "engine/files/Files.h"
#include "engine/graphics/Texture.h"

namespace engine::Device {

namespace {
Kind platform = Kind::Phone;
std::vector<std::string> arguments;
std::string firstLink;
void (*logListener)(LogLevel, std::string_view) = nullptr;
std::string lastWords;
}  // namespace

Kind Platform() { return platform; }
void SetPlatform(Kind kind) { platform = kind; }
std::string Model() { return "desktop"; }
std::string Language() {
  std::unique_ptr<SDL_Locale, void (*)(void*)> preferred(SDL_GetPreferredLocales(), SDL_free);
  return preferred && preferred->language ? preferred->language : "";
}
std::vector<std::string> Arguments() { return arguments; }
void SetArguments(std::vector<std::string> given) { arguments = std::move(given); }

void CopyText(std::string_view text) { SDL_SetClipboardText(std::string(text).c_str()); }

void Share(const Texture& picture, std::string_view text) {
  Path file = Files::DataFolder() / "Image.png";
  if (!picture.Read().Write(file)) return Log(LogLevel::Error, "could not write " + file.string());
  ShareFile(file, text);
}

void ShareFile(const std::string& file, std::string_view text) {
  Log(LogLevel::Info, "shared " + file + (text.empty() ? "" : ": ") + std::string(text));
  if (Window::IsVisible() && SDL_OpenURL(file.c_str()) != 0)
    Log(LogLevel::Warning, "could not open " + file + ": " + SDL_GetError());
}

void RequestReview() { Log(LogLevel::Info, "the store may ask for a rating"); }

Event<> onBackground;
Event<std::string_view> onLink;
std::string FirstLink() { return firstLink; }
void SetFirstLink(std::string address) { firstLink = std::move(address); }

bool tellsEverything = false;

void Log(LogLevel level, std::string_view text) {
  static std::recursive_mutex oneAtATime;
  std::lock_guard lock(oneAtATime);
  if (logListener) return logListener(level, text);
  if (level == LogLevel::Info && !tellsEverything) return;
  if (level != LogLevel::Info) {  // what goes wrong in every frame would bury what went wrong first
    constexpr int shown = 3;
    static std::unordered_map<std::string, int> said;
    int times = ++said[std::string(text)];
    if (times > shown) return;
    if (times == shown) text = lastWords = std::string(text) + " (not said again)";
  }
  static constexpr const char* names[] = {"", "warning: ", "error: "};
  std::fprintf(stderr, "%s%.*s\n", names[static_cast<int>(level)], static_cast<int>(text.size()), text.data());
}

void SetLogListener(void (*listener)(LogLevel, std::string_view)) { logListener = listener; }

}  // namespace engine::Device
