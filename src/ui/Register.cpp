#include "ui/UIInputCatcher.h"

void RegisterUi() { Register<UIInputCatcher>(); }
