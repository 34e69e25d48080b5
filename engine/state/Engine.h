#pragma once

// The engine: builds all rooms when the game loads, then runs the flows of tasks that they hold, frame by
// frame. There is one game, so the engine is a namespace: Engine::ShowPopUp, Engine::curScene. Its state
// stands in EngineState.fields; what it can do stands in the folders, and this is the table of contents.
// As a rule its functions begin with a capital, and helpers beside it, such as takeClip, with a small letter;
// in classes that tells nothing.

// A game from start to end
#include "engine/loop/BackKey.h"
#include "engine/loop/Loader.h"
#include "engine/loop/Pause.h"
#include "engine/loop/StartAndEnd.h"
#include "engine/loop/StartUp.h"
#include "engine/loop/Tick.h"
// What happens: flows and their tasks
#include "engine/flow/EventPass.h"
#include "engine/flow/Flows.h"
#include "engine/flow/InputLocks.h"
#include "engine/flow/Restriction.h"
#include "engine/flow/TaskCodes.h"
// Rooms, and the things in them
#include "engine/scene/Flags.h"
#include "engine/scene/Items.h"
#include "engine/scene/MiniGame.h"
#include "engine/scene/Scenes.h"
// People
#include "engine/people/Characters.h"
#include "engine/people/Costumes.h"
#include "engine/people/Faces.h"
#include "engine/people/SceneGroup.h"
#include "engine/people/Walking.h"
// Where one can walk, and who stands before whom
#include "engine/depth/DepthSort.h"
#include "engine/ground/GridExport.h"
#include "engine/ground/ItemBases.h"
#include "engine/ground/TerrainClick.h"
#include "engine/ground/Terrains.h"
// Talk
#include "engine/talk/DialogButtons.h"
#include "engine/talk/Languages.h"
#include "engine/talk/LineGroup.h"
#include "engine/talk/Panels.h"
#include "engine/talk/PopUp.h"
// What lies over the rooms
#include "engine/inventory/Inventario.h"
#include "engine/inventory/ItemCounter.h"
#include "engine/screens/Captions.h"
#include "engine/screens/Menus.h"
#include "engine/screens/Screens.h"
#include "engine/screens/StageMouse.h"
#include "engine/screens/Tips.h"
// Sound
#include "engine/sound/Music.h"
#include "engine/sound/Sounds.h"
// Saved games
#include "engine/save/DataSlot.h"
#include "engine/save/LifeCycle.h"
#include "engine/save/SavedGames.h"
#include "engine/save/Settings.h"
// Adverts and links
#include "engine/outside/Adverts.h"
#include "engine/outside/UrlOpener.h"
// For developers
#include "engine/debug/DeveloperPanel.h"
#include "engine/debug/GridView.h"
// What all of it uses
#include "engine/state/Clips.h"
#include "engine/state/EngineState.h"
#include "engine/state/Main.h"
#include "engine/state/Variables.h"
#include "engine/state/Words.h"
