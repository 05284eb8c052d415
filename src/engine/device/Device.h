#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Callback.h"

namespace engine {

class Texture;

enum class LogLevel { Info, Warning, Error };

/// What the game knows of the device it runs on.
namespace Device {

enum class Kind { Phone, Desktop, Editor };

Kind Platform();  // a phone even on a desktop: this chooses controls and prompts
void SetPlatform(Kind kind);
std::string Model();
std::string Language();  // that the system is set to, like "de"; empty if unknown

std::vector<std::string> Arguments();
void SetArguments(std::vector<std::string> arguments);

void CopyText(std::string_view text);
/// Offers a picture to the player's other programs. A desktop opens it in the one that shows pictures, from where it can
/// be kept or sent; the file is in the data folder.
void Share(const Texture& picture, std::string_view text = "");
void ShareFile(const std::string& file, std::string_view text = "");
/// Lets the store ask the player for a rating, if it wants to. A desktop has no store.
void RequestReview();

/// Raised at the last moment before the game is frozen because the player has left it.
extern Event<> onBackground;
/// The address that the game was opened with; usually none. Later ones arrive by the event.
std::string FirstLink();
void SetFirstLink(std::string address);  // for the port to a phone, and for tests
extern Event<std::string_view> onLink;

/// One line to the error stream, from any thread. Tests can listen instead.
void Log(LogLevel level, std::string_view text);
extern bool tellsEverything;  // the terminal shows what is said at `LogLevel::Info`, too
/// The listener gets all log lines until it is replaced; none sends them to the error stream again.
void SetLogListener(void (*listener)(LogLevel, std::string_view));

}  // namespace Device
}  // namespace engine
