#include "frame/Notices.h"
#include "hub/SaveTotem.h"

void RegisterHub() {
  engine::Register<SaveTotem>();
  Notices::levelAboutToUnload.Add(8, SaveTotem::ClearInstances);
  Notices::clearInstances.Add(8, SaveTotem::ClearInstances);
}
