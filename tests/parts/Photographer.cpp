#include "kit/Platform.h"
#include "ui/tale/UIPhotoShare.h"

/// A photographer who asks for one picture after another: `./play photo`.
class Photographer : public Component {
 protected:
  void OnFirstRun() override { StartRoutine(Wait()); }

 private:
  Routine Wait() {
    co_yield engine::Seconds(1.5f);
    VexaUI::UIPhotoShare::ShowScreenshot({this, [this] { StartRoutine(Wait()); }});
  }
};

static const bool isKnown = (Register<Photographer>(), true);
