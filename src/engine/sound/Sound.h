#pragma once
#include <vector>

#include "engine/files/Files.h"

/// The output of all sounds: the sound card, or memory. While neither is open, sounds take their time in silence.
namespace engine::Sound {

/// Opens the sound card. Without one, that is logged once and the program stays silent.
void OpenDevice();

/// The loudness of everything together, in decibels: files keep headroom that few moments need.
void SetLoudness(float decibels);

void SetPaused(bool paused);

/// For measuring: each frame renders its sound into memory.
void OpenMemory();
inline constexpr int recordedRate = 48000;  // pairs of samples a second
std::vector<float> TakeRecorded();          // since the last call; left and right take turns
bool WriteRecorded(const Path& file);       // the same, as WAV
void EndRun();                              // ends the measuring, too

// For the classes that play sounds.
bool IsOpen();
void Render(float seconds);  // into memory, if that is open

}  // namespace engine::Sound
