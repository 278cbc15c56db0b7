// Salaries: for the player's post, and for what he and other members did.
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Alliance/Player_Welfare.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/Alliance/AllianceWelfareFrame.h"
#include "Classes/UI/Common/Cells/AllianceCells.h"
#include "Classes/UI/Common/CellsWith.h"
#include "uitoolkit/D_ResImage.h"

// Gives the salary record that Player_Welfare holds. The page below reads it afresh at each use
// and keeps no copy of its own.
static const MSG_RESP_GUILD_SALARY_INFO& salary() { return Player_Welfare::m_pThis->GetSalary(); }

// The button goes dead before the request leaves, so a second tap can't send another.
// RespGuildSalaryReward brings it back.
void AllianceWelfareFrame::_takeSalary() {
    if (Refuse(!Player_Welfare::m_pThis->HasRoomForSalary(), Phrase::StoresFull)) return;
    Enable("#ButtonGet", false);
    RequestDomainGuildSalaryReward();
}

void AllianceWelfareFrame::RespGuildSalaryReward(bool isPaid) {
    constexpr int Paid = 115075;
    // Stands before the test of isPaid, so that a refused claim gives the button back too.
    Enable("#ButtonGet");
    if (!isPaid) return;
    ShowMsg(Paid);
    RequestDomainGuildSalaryInfo();
}

void AllianceWelfareFrame::RespDomainGuildSalaryInfo() {
    auto& page = *Get<D_Canvas>("CanvasMain.CanvasSalary");
    const MSG_RESP_CONSORTIAMYSELF& own = *GetMainPlayer()->GetConsortiaMySelf();
    ShowPost(*page.Get<D_Canvas>("CanvasJob"), own.post, own.donation);
    page.Visible("CanvasJob.Label");
    CentreRow(page.Get<D_Canvas>("CanvasJob"), 10);

    // A nonzero amount means that a salary can be taken now. With 0 the page shows the kind,
    // amount and bonuses of the next one instead, and the button is hidden.
    const bool isDue = salary().amount;
    // With resource 0 the icon and its number stay as they were.
    if (const u16 resource = Player_Welfare::GetSalaryResource(isDue ? salary().kind : salary().nextKind)) {
        page.Get<D_ResImage>("ResImage")->SetResID(resource);
        page.Text("LabelRes", "%d", isDue ? salary().amount : salary().nextAmount);
    }
    page.Text("CanvasInfo.Label", "%d%%", isDue ? salary().activityBonus : salary().nextActivityBonus);
    page.Text("CanvasInfo.Label2", "%d%%", isDue ? salary().ownBonus : salary().nextOwnBonus);
    Visible("#ButtonGet", isDue);
    page.Visible("CanvasCD", !isDue && Player_Welfare::m_pThis->GetSalaryWait());

    // The alliance's result in its last battle.
    const ConsortiaLastBattleInfo& won = own.lastBattle;
    constexpr size_t Grade = 3;
    // Pairs of place and count, in the order of the cells. The last one differs: points stand in
    // for the place, and the grade for the count.
    const std::array<std::pair<int, int>, 4> records{{{won.place2, won.wins2},
                                                      {won.place3, int(won.wins3)},
                                                      {won.place5, int(won.wins5)},
                                                      {int(won.gradePoints), won.grade}}};
    size_t shown = 0;
    for (D_Canvas* cell : CellsWith(*Get<D_Canvas>("#CanvasRecords"), "LabelPro1")) {
        // Cells beyond the four records are left alone.
        if (shown == records.size()) break;
        D_Canvas& row = *cell;
        const auto [place, count] = records[shown];
        if (place < 1)
            row.TextId("LabelPro1", Phrase::Unranked);
        else
            row.Text("LabelPro1", "%d", place);
        row.Text("LabelPro2", "%d", count);
        // Compares the index before it is raised, so just the fourth row goes on. There a grade of
        // 2 loads Rank2.png in place of the number, and a grade of 0 hides the picture.
        if (shown++ != Grade) continue;
        row.Visible({{"ImagePro1", count > 0}, {"ImagePro2", false}, {"LabelPro2", false}});
        if (count > 0) row.Image("ImagePro1", "ui/res/NGB/Rank%d.png", count);
    }
    _refreshDots();
    _refreshWait();
    _update();
}
