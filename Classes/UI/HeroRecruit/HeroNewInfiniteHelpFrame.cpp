/*
 * Shows the rules of one infinite pool, with its text in a scrolling label and its contents bound
 * to a list.
 */
#include "Classes/UI/HeroRecruit/HeroNewInfiniteHelpFrame.h"

#include "Classes/Logic/Hero/Player_HeroInfinite.h"
#include "Classes/Net/NetCenter/HeroRecruitHandler.h"
#include "Classes/UI/HeroRecruit/InfinitePools.h"

void HeroNewInfiniteHelpFrame::_initUI() {
    m_content.Bind(this, "#ListBox", [](auto*, D_Canvas& cell, auto& content) { ShowContent(cell, content); });
}

void HeroNewInfiniteHelpFrame::Show(int place, bool animated) {
    FormBase2::Show(animated);
    // Copies the pool at this index; its id is needed only for the text.
    const HeroInfinitePool pool = my<Player_HeroInfinite>()->GetHeroInfiniteInfo().pools.at(size_t(place));
    ScrollText("CanvasMain.LabelDesc", my<Player_HeroInfinite>()->GetHeroInfiniteText(pool.id));
    m_content.HighlightItemCell(-1);
    m_content.BindItemDatas(ContentOf(pool));
}
