/*
 * Lists tasks tied to heroes, each with its progress, its rewards and one button. The button leads
 * to recruiting while the task is open and claims the reward once it is done. A granted claim is
 * marked in the stored record, so the list can be redrawn without a new request. Returning to this
 * page does ask the server again, as progress may have been made elsewhere.
 */
#include "Classes/UI/Event/Pages/ActivityExHeroSubFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Activity.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Mail/MailRoom.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/HeroRecruit/HeroRecruitNewFrame.h"
#include "uitoolkit/D_Label.h"

static const ActivityExBaseSubFrame::For s_page(30, ActivityExHeroSubFrame::m_pThis);

void ActivityExHeroSubFrame::_initUI() { m_tasks.Bind(this, "CanvasMain.ListBox", &ActivityExHeroSubFrame::_fill); }

// The player may come back from the Hall of Names, where a task has led him, with the hero.
bool ActivityExHeroSubFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool goesOn = ActivityExInfoSubFrame::RiseToTop(above, popped);
    // Checked after the base class has run, and only a page that is on show asks for fresh data.
    if (IsShow()) RequestAcTag(m_type, m_activity, 0);
    return goesOn;
}

void ActivityExHeroSubFrame::_draw() {
    _tint(*this, {"CanvasMain.Image"}, _theme().Pic1);
    ScrollText("CanvasMain.LabelContent", m_info.text());
    _bindPlaces(m_tasks, std::min<size_t>(m_info.count, m_info.tasks.size()));
}

void ActivityExHeroSubFrame::_fill(D_Canvas& cell, int place) {
    constexpr engine::Color Green{119, 236, 43}, Red{255, 70, 20};
    const AC_Hero_Task& task = m_info.tasks[size_t(place)];
    _tint(cell, {"ImageLine"}, _theme().Pic1);
    const T_HeroInfo* hero = StaticDB::GetHeroInfo(task.hero);
    if (hero) cell.Get<D_HeroNewCanvas>("HeroNewCanvas")->SetHeroInfo(hero);
    // A hero that is missing from the table leaves the name empty, while the task itself is still
    // listed.
    cell.Text("LabelName", hero ? GetTextInfo(hero->NameID) : "");
    cell.Rewards("ItemNewCanvas%d", FirstRewards(task.rewards, task.rewardCount));
    cell.Visible({{"ImageOK", task.isClaimed == 1}, {"CanvasButton", !task.isClaimed}});
    // Progress is capped for display: 7 of 5 reads "5/5". The casts give std::min two values of
    // one type.
    cell.Text("CanvasButton.LabelNum", "%d/%d", int(std::min(u16(task.progress), u16(task.goal))), int(task.goal));
    // Colour, picture and caption follow the server's flag, not the two numbers, just as the click
    // does.
    cell.Get<D_Label>("CanvasButton.LabelNum")->SetColor(task.isDone ? Green : Red);
    cell.Image("CanvasButton.Button.Image", task.isDone ? "ui/res/btn/btn_nor.png" : "ui/res/btn/btn_blue.png");
    cell.TextId("CanvasButton.Button.Label", task.isDone ? Phrase::ClaimNow : Phrase::GoThere);
    cell.Click("CanvasButton.Button", [this, place] { _click(place); });
}

void ActivityExHeroSubFrame::_click(int place) {
    const AC_Hero_Task& task = m_info.tasks[size_t(place)];
    if (!task.isDone) return HeroRecruitNewFrame::m_pThis->Show(Recruit_Credit);
    // The mailbox is checked first because the rewards are delivered there.
    if (HasMailRoom()) RequestAcHeroGain(m_activity, task.id);
}

void ActivityExHeroSubFrame::Server_RespAcHeroGain(const MSG_RESP_AC_HERO_GAIN* message) {
    if (!_isGranted(message->result)) return;
    NC::Notify(EventNewsTold, message->activity, message->isSeen);
    for (int place : m_tasks.GetItems()) {
        AC_Hero_Task& task = m_info.tasks[size_t(place)];
        if (task.id != message->task) continue;
        // Set before the refresh, which then hides the button and shows the claimed mark.
        task.isClaimed = 1;
        _flyToMail(m_tasks.GetCellByIndex(place), FirstRewards(task.rewards, task.rewardCount));
        // The id belongs to one task, so the search ends here. If none matches, the list is still
        // refreshed.
        break;
    }
    Refresh(true);
}
