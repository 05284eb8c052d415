/*
 * Accepts a vibration pattern, leaves it unread and invokes UNBUILT().
 */
#include "frame/Haptics.h"

#include "engine/scene/Component.h"

void Haptics::Vibrate(HapticsPattern) { UNBUILT(); }
