#include "heroine/GameRecorder.h"

#include <cstring>

#include "engine/device/Device.h"
#include "heroine/MainCharacterMove.h"
#include "kit/GameTime.h"
#include "kit/Logging.h"

using engine::Bytes;

// The file: length of the scene's name, the name, then x and time of each position. Little-endian.

namespace {

template <class T>
void Append(Bytes& bytes, const T& value) {
  auto* first = reinterpret_cast<const uint8_t*>(&value);
  bytes.insert(bytes.end(), first, first + sizeof value);
}

template <class T>
T ReadAt(const Bytes& bytes, size_t offset) {
  T value;
  std::memcpy(&value, bytes.data() + offset, sizeof value);
  return value;
}

}  // namespace

void GameRecorder::StartRecording(engine::Path newRecordingPath) {
  if (isRecording) return Logging::LogError("already recording");
  isRecording = true;
  sceneName = engine::Scenes::ActiveName();
  recordingPath = std::move(newRecordingPath);
  positions.clear();
  lastRecordedPositionTime = -100;
}

void GameRecorder::RecordIfAsked(Object& heroine) {
  constexpr std::string_view record = "-record=";
  static bool hasBegun = false;
  for (const std::string& argument : engine::Device::Arguments())
    if (argument.starts_with(record) && !std::exchange(hasBegun, true))
      heroine.Add<GameRecorder>().StartRecording(argument.substr(record.size()));
}

void GameRecorder::OnStep() {
  MainCharacterMove* heroine = MainCharacterMove::Instance();
  float now = GameTime::time;
  if (!isRecording || !heroine || now - lastRecordedPositionTime < saveFrequency) return;
  positions.push_back({heroine->FloorAccumulatedDisplacement(), now});
  lastRecordedPositionTime = now;
}

void GameRecorder::EndRecording() {
  if (!isRecording) return Logging::LogError("not recording");
  Bytes bytes;
  Append(bytes, static_cast<int32_t>(sceneName.size()));
  bytes.insert(bytes.end(), sceneName.begin(), sceneName.end());
  for (const Position& position : positions) Append(bytes, position);
  if (!engine::Files::Write(recordingPath, bytes))
    return Logging::LogError("could not write the recording to " + recordingPath.string());
  Logging::Log("Recorded " + std::to_string(positions.size()) + " positions.");
  isRecording = false;
}

std::optional<GameRecorder::ReplayData> GameRecorder::ReplayDataFromAsset(std::string pathAssetName) {
  if (!pathAssetName.ends_with(".asset")) pathAssetName += ".asset";
  engine::Path path = engine::Files::ReadOnlyFolder() / pathAssetName;
  std::optional<Bytes> bytes = engine::Files::Read(path);
  if (bytes) return BytesToReplayData(*bytes);
  Logging::LogError("replay file does not exist: " + path.string());
  return {};
}

std::optional<GameRecorder::ReplayData> GameRecorder::BytesToReplayData(const Bytes& bytes) {
  auto nameSize = bytes.size() < sizeof(int32_t) ? -1 : ReadAt<int32_t>(bytes, 0);
  if (nameSize < 0 || static_cast<size_t>(nameSize) > bytes.size() - sizeof nameSize) {
    Logging::LogError("this is no replay file");
    return {};
  }
  ReplayData data;
  size_t offset = sizeof nameSize + static_cast<size_t>(nameSize);
  data.sceneName.assign(bytes.begin() + sizeof nameSize, bytes.begin() + static_cast<std::ptrdiff_t>(offset));
  for (; offset + sizeof(Position) <= bytes.size(); offset += sizeof(Position))
    data.positions.push_back(ReadAt<Position>(bytes, offset));
  return data;
}
