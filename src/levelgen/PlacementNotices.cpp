#include "levelgen/PlacementNotices.h"

#include "kit/ExtensionMethods.h"

void INotifiedOnPlaceSet::MirrorParent(const Object& member) const {
  Object* parent = member.Parent();
  if (!parent || !positionNeedLocalFlip) return;
  ExtensionMethods::MirrorLocalX(*parent);
  parent->SetLocalPosition({Flat(parent->LocalPosition()), 0});
}
