#pragma once
#include <string>

/// The games service of a desktop, which has none: C++ behind the Java class that the game talks to. A profile's slots
/// are files of the data folder, "cloud/PROFILE/SLOT.save". It answers from another thread, in the order in which it is
/// asked.
///
/// To simulate errors, put these files there:
///   SLOT.remote   another device has saved this: the next request for the slot is a conflict
///   error         a number: every answer is this error, as 1003 without a network
namespace DesktopService {

/// Makes the class known. The profile "player" signs in as soon as the game listens, and again with each splash scene.
void Open();

/// Signs in another profile; an empty one signs out.
void SignIn(const std::string& profileId);

}  // namespace DesktopService
