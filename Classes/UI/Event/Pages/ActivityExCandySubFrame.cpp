/*
 * Shows two cans from one info record and sets them floating once either is full. Setup stores
 * each can's resting height in its tag, and each draw reads that height back, so the motion can be
 * restarted or ended without drift. One flag worked out at the start of a draw decides lids, bars,
 * tip and motion for both cans.
 */
#include "Classes/UI/Event/Pages/ActivityExCandySubFrame.h"

#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ProgressEx.h"

namespace act = engine::act;

static const ActivityExBaseSubFrame::For s_page(173, ActivityExCandySubFrame::m_pThis);

// Each can has a lid, or one lid covers both.
constexpr const char* Lids[] = {"CanvasMain.ImageTop", "CanvasMain.CanvasCandy1.ImageTop",
                                "CanvasMain.CanvasCandy2.ImageTop"};

void ActivityExCandySubFrame::_initUI() {
    // Layouts differ in which lids they have, so a missing one is skipped here and in the draw.
    for (const char* path : Lids)
        if (D_Control* lid = GetControl(path)) lid->setAnchor({1, 0});  // its hinge
    Get<D_ProgressEx>("CanvasMain.CanvasProgress2.Progress")->SetDirection(Progress_FromRight);
    ForEach("CanvasMain.CanvasCandy%d", 1, 2, [](D_Canvas& can, int) { can.setTag(int(can.getPosition().y)); });
}

void ActivityExCandySubFrame::_draw() {
    const struct {
        u32 progress, goal, amount;
        u8 percent;
    } cans[] = {{m_info.progress, m_info.goal, m_info.amount, m_info.percent},
                {m_info.progress2, m_info.goal2, m_info.progress2, m_info.percent2}};
    // The comparison also counts a goal of 0 as reached.
    const bool isFull = std::ranges::any_of(cans, [](const auto& can) { return can.progress >= can.goal; });
    Visible("CanvasMain.LabelTip", isFull);
    for (const char* path : Lids) {
        constexpr float Ajar = 7;
        if (D_Control* lid = GetControl(path)) lid->setRotationY(isFull ? Ajar : 0);
    }
    ForEach("CanvasMain.CanvasCandy%d", 1, 2, [&](D_Canvas& canvas, int n) {
        const auto& can = cans[n - 1];
        const std::string number = std::to_string(n), bar = "CanvasMain.CanvasProgress" + number;
        Text("#LabelNum" + number, "%d", int(can.amount));
        if (D_Control* ground = Get("#LabelNum" + number)->GetCanvas()->GetControl("ImageBg"))
            ground->setVisible(!isFull);
        // Multiplied in 64 bits: 30,000,000 at 150 percent passes through 4,500,000,000, too much
        // for 32 bits. The division drops fractions, so 99 at 50 percent gives 49.
        Text("#LabelReturn" + number, "%d", i64{can.amount} * can.percent / 100);
        Visible(bar, !isFull);
        Text(bar + ".Label", "%d/%d", int(can.progress), int(can.goal));
        auto* progress = Get<D_ProgressEx>(bar + ".Progress");
        progress->SetMaximum(int(can.goal));
        progress->SetContentValue(int(can.progress));
        _float(canvas, isFull);
    });
}

void ActivityExCandySubFrame::_float(D_Control& can, bool floats) {
    constexpr u16 Glow = 483;
    constexpr float Seconds = 2, Height = 10;
    const engine::Point rest{can.getPositionX(), float(can.getTag())};
    can.ResetEffectTags(floats ? std::vector{Glow} : std::vector<u16>{});
    // A redraw may come in mid-flight, so the old loop is stopped and the can put back before a
    // new one starts.
    can.stopAllActions();
    can.setPosition(rest);
    if (!floats) return;
    can.runAction(act::forever(act::sequence({act::moveTo(Seconds, rest + engine::Point(0, Height)),
                                              act::moveTo(Seconds, rest - engine::Point(0, Height))})));
}
