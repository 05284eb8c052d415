#pragma once

/// Makes every component of the game known to content, and fills the shared notice tables.
void RegisterGame();
