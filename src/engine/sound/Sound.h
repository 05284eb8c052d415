#pragma once
#include <vector>

#include "engine/files/Files.h"

/// Where all that plays is heard. While neither is open, sounds take their time in silence.
namespace engine::Sound {

/// The sound card. Without one this says so once, and the program stays silent.
void OpenDevice();

/// Of all that is heard together, in decibels: files keep headroom that few moments need.
void SetLoudness(float decibels);

/// While the player does something else.
void SetPaused(bool paused);

/// For measuring: frames render what is heard in their time.
void OpenMemory();
inline constexpr int recordedRate = 48000;  // pairs of samples a second
std::vector<float> TakeRecorded();          // since the last call; left and right take turns
bool WriteRecorded(const Path& file);       // the same, as WAV

// For what plays.
bool IsOpen();
void Render(float seconds);  // into memory, if that is open

}  // namespace engine::Sound
