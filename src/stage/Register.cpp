#include "kit/Notices.h"
#include "stage/SaveTotem.h"
#include "stage/StageEnd.h"

void RegisterHub() {
  Register<SaveTotem>();
  Register<StageEnd>();
  Notices::levelAboutToUnload.Add(8, SaveTotem::ClearInstances);
  Notices::clearInstances.Add(8, SaveTotem::ClearInstances);
}
