#pragma once
// All of the scene module that a component needs.
//
//   Object, Component    what a scene is made of, and the steps that a component may take
//   Ref, Callback, Event how to hold on to others, who may be gone by tomorrow (Owner.h, Callback.h)
//   Fields               the authored values of a class, listed in its `Describe`
//   Register             makes a class known to content, with its place in the step order (ComponentClass.h)
//   Routine              work that goes on over several frames
//   Scenes               what is open
//   Frames               the course of a frame: `Frames::Run` lists all that happens in it
//   Templates            objects to copy (Templates.h)
//   Resources            shared assets (Assets.h)
//
// Behind these: World holds the scenes, Content reads them from files. Living.h has what brings them to life: the life
// steps of components, their passes through a frame, routines, and copying.
#include "engine/scene/Fields.h"
#include "engine/scene/Frames.h"
#include "engine/scene/Object.h"
#include "engine/scene/Scenes.h"
