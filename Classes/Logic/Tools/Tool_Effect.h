// Effects that many screens share: greying, fading and popping, sliding rows, shaking boxes, glowing cells.
#pragma once
#include "engine/Geometry.h"
#include "engine/Handler.h"

class D_Canvas;
class D_Control;
class D_Image;
class D_Label;
class D_ListBox;
class D_ProgressEx;

namespace engine {
class Node;
class Sprite;
}  // namespace engine

// ---- states
void Tool_SetGray(D_Control* control, bool gray);  // of buttons, also of those inside canvases
void Tool_SetButtonEnabled(D_Control* control, bool enabled);
void Tool_SetOpacity(engine::Node* node, u8 opacity);  // with its children
void Tool_SetOpacityModify(engine::Node* node, bool modifies);

// ---- fades, pops and slides; done: at their end
using EffectDone = engine::Handler<void()>;
void Tool_imgHideAction(D_Image* image, float seconds, EffectDone done = {});
void Tool_lblHideAction(D_Label* label, float seconds, EffectDone done = {});
void Tool_proHideAction(D_ProgressEx* bar, float seconds, EffectDone done = {});  // done: once a picture of the bar
void Tool_scaleAction(engine::Node* node, float seconds, EffectDone done = {});   // pops up and is gone
void Tool_listAction(D_ListBox* list, int removedRow, float delay, EffectDone done = {});  // closes the row's gap

// ---- animations
void PlayBreathingAnim(engine::Node* node);
void Tool_PlayBoxShakeAnim(D_Control* control, bool start);
engine::Sprite* Tool_CreateAnimation(float frameSeconds, const std::string& sheet, const std::string& texture,
                                     const std::vector<std::string>& frames);
void Tool_UpdateAnimation(engine::Sprite* sprite, float frameSeconds, const std::vector<std::string>& files);
// A countdown as a ring of dots, clockwise. True once the time has run out.
bool ExtendedAnimation_ClockwiseProgressBar(const std::vector<engine::Sprite*>& dots, float& remaining, float total,
                                            float elapsed, engine::Color from, engine::Color to);

// ---- cells and badges; the glows give the effect's handle, or -1 for a quality without one
int Tool_setItemEffectPlay(D_Canvas* cell, int quality);
int Tool_setItemEffectPlayEX(D_Canvas* cell, int quality);
int Tool_setEquipEffectPlayEX(D_Canvas* cell, int quality);
int Tool_GetDestinyEffectId(int grade);
void Tool_FillRankInfo(int rank, D_Image* badge, D_Label* label);
void Tool_bindPcIdCash(D_Canvas* cell, int shopItem);  // the premium currency that comes with it
