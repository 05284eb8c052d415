#include "frame/Notices.h"
#include "hub/SaveTotem.h"
#include "hub/StageEnd.h"

void RegisterHub() {
  engine::Register<SaveTotem>();
  engine::Register<StageEnd>();
  Notices::levelAboutToUnload.Add(8, SaveTotem::ClearInstances);
  Notices::clearInstances.Add(8, SaveTotem::ClearInstances);
}
