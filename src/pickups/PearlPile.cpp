#include "pickups/PearlPile.h"

#include "ui/pages/UIUtils.h"

void PearlPile::Describe(Fields& fields) {
  MEMBERS(fields, bowl, heap, tip, leftChain, rightChain, pearlsText);
  MEMBERS(fields, pearlsPerMeter, traversalSpeed, minChainLenght, heightLimit);
}

void PearlPile::InitializeHub(int pearlsAmount) {
  UNBUILT();  // flags along the heap, and how it grows at the end of a run
  pearls = pearlsAmount;
  float tipHeight = tip->LocalBounds().Size().y, body = std::max(0.0f, PileHeight() - tipHeight);
  float sunk = std::max(0.0f, PileHeight() - heightLimit);
  bowl->SetLocalPosition({0, -sunk, 0});
  heap->SetSize({heap->Size().x, std::max(1.0f, body / engine::unitsPerPixel)});
  tip->object().SetLocalPosition({0, PileHeight() - tipHeight / 2, 0});
  tip->HideBelow(BowlPosition().y);
  tip->object().SetActive(pearls > 0);
  for (auto& chain : {leftChain, rightChain})
    chain->SetSize({chain->Size().x, (sunk + minChainLenght) / engine::unitsPerPixel});
  pearlsText->text = VexaUI::UIUtils::GetNumberString(pearls);
}
