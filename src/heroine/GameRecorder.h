#pragma once
#include "engine/files/Files.h"
#include "kit/Platform.h"

/// Records a run so that it can be played again: it stores how far the ground was dragged.
class GameRecorder : public Component {
 public:
  struct Position {
    float x = 0, time = 0;  // total distance so far, and seconds of play
  };
  struct ReplayData {
    std::string sceneName;
    std::vector<Position> positions;
  };

  float saveFrequency = 0.2f;  // seconds

  void StartRecording(engine::Path newRecordingPath);
  /// Writes the file. When that fails the recording goes on.
  void EndRecording();
  bool IsRecording() const { return isRecording; }
  /// With the switch `-record=FILE`, records the first stage that is played, until it ends.
  static void RecordIfAsked(Object& heroine);

  /// None when the file is missing or broken.
  static std::optional<ReplayData> ReplayDataFromAsset(std::string pathAssetName);
  static std::optional<ReplayData> BytesToReplayData(const engine::Bytes& bytes);

 protected:
  void OnStep() override;
  void OnDestroyed() override { End(); }
  void OnQuit() override { End(); }

 private:
  void End() {
    if (isRecording) EndRecording();
  }

  bool isRecording = false;
  std::string sceneName;
  engine::Path recordingPath;
  std::vector<Position> positions;
  float lastRecordedPositionTime = -100;
};
