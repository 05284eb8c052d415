#pragma once
#include "kit/Platform.h"
#include "stage/CleanLevelLoader.h"

/// A scene of messages, one after the other; then comes a stage.
class IntroMessages : public Component {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, stageName, messages); }

 protected:
  void OnFirstRun() override;
  void OnStep() override;

 private:
  struct IntroMessage {
    float time = 0;  // seconds
    Ref<Object> message;
    void Describe(Fields& fields) { MEMBERS(fields, time, message); }
  };

  CleanLevelLoader::StageNames stageName = CleanLevelLoader::StageNames::None;
  std::vector<IntroMessage> messages;
  size_t iActiveMessage = 0;
  float activeTime = 0;
};
