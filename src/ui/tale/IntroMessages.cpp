#include "ui/tale/IntroMessages.h"

#include "kit/GameTime.h"

void IntroMessages::OnFirstRun() {
  GameTime::Start();  // nobody else does it here
  for (size_t i = 1; i < messages.size(); ++i) messages[i].message->SetActive(false);
  activeTime = GameTime::time;
}

void IntroMessages::OnStep() {
  GameTime::Update();
  bool isReading = iActiveMessage < messages.size() && GameTime::time - activeTime <= messages[iActiveMessage].time;
  if (isReading || CleanLevelLoader::NextStageToLoad() != CleanLevelLoader::StageNames::None) return;
  if (iActiveMessage + 1 >= messages.size()) return CleanLevelLoader::LoadLevelAfterCleaning(stageName);
  messages[iActiveMessage].message->SetActive(false);
  messages[++iActiveMessage].message->SetActive(true);
  activeTime = GameTime::time;
}
