// The developers' tools, which players can't open.
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/UI/Developer/EffectTest1Frame.h"
#include "Classes/UI/Developer/TestGameFrame.h"
#include "Classes/UI/Developer/TestGameShow.h"
#include "Classes/UI/Developer/TestUI.h"
#include "desktop/studio/Shots.h"
#include "engine/Director.h"
#include "uitoolkit/D_ListBox.h"

static const Shot s_shots[] = {
    {"TestUI",
     [] {
         constexpr int CutOut = 80;
         // Set only when it is zero, so a display with an offset of its own keeps it. It has to be
         // in place before Show.
         if (!g_biPoneSreenOffset) g_biPoneSreenOffset = CutOut;  // as on a display with a cut-out
         TestUI::m_pThis->Show();
     }},
    {"TestGameFrame.led",
     [] {
         auto& touches = engine::Director::instance()->touches();
         TestGameFrame::m_pThis->Show();
         // One touch, number 1, goes down and is moved twice but not lifted, so it is still held
         // when the picture is taken.
         touches.began(1, {200, 200});
         touches.moved(1, {260, 230});
         shots::play(6);
         touches.moved(1, {150, 260});
         shots::play(2);
     }},
    {"TestGameShow.fought",
     [] {
         TestGameShow* screen = TestGameShow::m_pThis;
         screen->Show();
         shots::play(0.3f);
         const NormalMap* map = shots::need(screen->GetMap());
         const int x = map->GetMapWidth() / 2, y = map->GetMapHeight() / 2;
         shots::tap(screen->GetControl("#BtnJZ"));
         for (int slot : {1, 5, 6, 7, 8, 9}) {
             shots::tap(screen->GetControl("#JZA" + std::to_string(slot)));
             // Each tap picks a slot, and the touch then puts it on the map. Slots spread from
             // left to right in steps of 90 and over three rows: slot 1 lands at x - 410, y + 90,
             // slot 5 at x - 50, y + 180, and slot 6 at x + 40, y.
             screen->MapTouched(0, x + slot * 90 - 500, y + slot % 3 * 90, nullptr);
         }
         shots::tap(screen->GetControl("#AddGuai"));
         shots::tap(screen->GetControl("#AddGuai"));
         shots::play(4);
     }},
    {"EffectTest1Frame.played",
     [] {
         EffectTest1Frame* screen = EffectTest1Frame::m_pThis;
         screen->Show();
         shots::play(0.3f);
         // An entry, a state and an effect are chosen one after another, with a pause after each
         // so that the screen can follow.
         shots::tap(shots::need(shots::need(screen->Get<D_ListBox>("ListBoxID"))->Data(1))->GetControl("A"));
         shots::play(0.3f);
         shots::tap(screen->GetControl("CanvasState.Btn6"));
         shots::play(0.3f);
         shots::tap(shots::need(shots::need(screen->Get<D_ListBox>("ListBoxEff"))->Data(1))->GetControl("A"));
         shots::play(0.5f);
     }},
};
