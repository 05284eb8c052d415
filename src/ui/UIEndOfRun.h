#pragma once

namespace VexaUI {

/// How the player leaves the results of a run.
enum class UIEndOfRunExitType { Replay, Continue, GoToNewTemple };

}  // namespace VexaUI
