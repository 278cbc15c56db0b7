/*
 * Slides a panel of emoji tabs up at the place its opener gives it, and sends the picked emoji or
 * hero to a chat. Show keeps the channel and partner, fits the panel to the place and fills the
 * tabs; _chooseTab then shows one of three lists. A tap on a cell sets m_chosen, which has a
 * meaning only together with the highlighted tab, so a change of tab clears it. SendEmoji turns
 * the two into the text of the chat line.
 */
#include "Classes/UI/Friends/EmojiWorldFrame.h"

#include <numeric>

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Friends/Player_Chat.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Net/NetCenter/ChatHandler.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/GuildWar/GVGChatFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Frame.h"

using namespace engine;

void EmojiWorldFrame::_initUI() {
    GetRoot()->SetEvtPriority(-3);
    Click(
        "CanvasMainBg",
        [this] {
            if (m_isSliding) return;
            PlayClickSound();
            _slide(false);
        },
        Audio_None);
    Click("CanvasMain.ButtonSend", &EmojiWorldFrame::_send, Audio_None);
    m_tabs.Bind(this, "CanvasMain.ListBoxTabs", [](EmojiWorldFrame*, D_Canvas& cell, const T_EmoticonTab* tab) {
        cell.Image("Image", "icon/emoji/exp_%d.png", tab->ID);
    });
    m_tabs.OnClick(this, [](EmojiWorldFrame* self, const T_EmoticonTab* tab) { self->_chooseTab(tab); });
    m_emojis.Bind(this, "CanvasMain.ListBoxEmoji", [](EmojiWorldFrame*, D_Canvas& cell, int number) {
        cell.Image("Image", "icon/emoji/%d.png", number);
    });
    m_large.Bind(this, "CanvasMain.ListBoxEmoji2", [](EmojiWorldFrame* self, D_Canvas& cell, int number) {
        if (const T_EmoticonTab* tab = self->_tab()) cell.Image("Image", "icon/emoji/%d_%d.png", tab->ID, number);
    });
    for (auto* emojis : {&m_emojis, &m_large}) emojis->OnClick(this, &EmojiWorldFrame::_chooseEmoji);
    m_heroes.Bind(this, "CanvasMain.ListBoxHeroes", [](EmojiWorldFrame*, D_Canvas& cell, Hero* hero) {
        auto* head = cell.Get<D_HeroNewCanvas>("HeroNewCanvas");
        head->SetHero(hero);
        head->ShowTalent(true);
    });
    m_heroes.OnClick(this, [](EmojiWorldFrame* self, Hero* hero) { self->m_chosen = hero->id; });
}

// ---- showing

void EmojiWorldFrame::Show(D_Canvas* place, int channel, i64 partner) {
    if (IsShow() || !place) return;
    m_place = place;
    m_channel = channel;
    m_partner = partner;
    m_chosen = 0;
    Show();
    if (!IsShow()) return;
    place->setVisible(true);
    D_Control* panel = Get("CanvasMain");
    panel->setPosition(place->toWorld({}));
    // _slide reckons both ends of its way from m_home, so this is read after the panel has been
    // put at its place and before the slide moves it.
    m_home = panel->getPositionY();
    _widen(float(place->_width() - panel->_width()));
    _slide(true);
    _fillTabs();
}

// The window is as wide as its place.
void EmojiWorldFrame::_widen(float by) {
    // The difference is taken from the panel's present width, so a panel that already fits gives 0
    // and nothing grows twice.
    if (!by) return;
    for (const char* part : {"CanvasMain", "CanvasMain.Image", "CanvasMain.ListBoxTabs", "CanvasMain.ListBoxEmoji",
                             "CanvasMain.ListBoxEmoji2", "CanvasMain.ListBoxHeroes"})
        if (D_Control* control = GetControl(part))
            control->setContentSize(Size(control->getContentSize().width + by, control->getContentSize().height));
    D_Control* send = Get("CanvasMain.ButtonSend");
    send->setPositionX(send->getPositionX() + by);
}

void EmojiWorldFrame::Close(bool) {
    if (!IsShow()) return;
    // Closing in the middle of a slide would otherwise leave the flag set, and _slide, _send and
    // the background tap would do nothing at the next opening.
    m_isSliding = false;
    BaseFrame::Close(false);
    if (m_place) m_place->setVisible(false);
    // The list holds bare Hero pointers; emptied, it keeps none while the window is closed.
    m_heroes.BindItemDatas(std::vector<Hero*>{});
}

void EmojiWorldFrame::_slide(bool in) {
    constexpr float Seconds = 0.1f;
    if (m_isSliding) return;
    m_isSliding = true;
    D_Control* panel = Get("CanvasMain");
    panel->stopAllActions();
    // Hidden means 10 units more than the panel's own height below home: with home at 0 and a
    // height of 300 it waits at -310.
    const float x = panel->getPositionX(), hidden = m_home - float(panel->_height()) - 10;
    panel->setPositionY(in ? hidden : m_home);
    panel->runAction(act::sequence({act::moveTo(Seconds, {x, in ? m_home : hidden}), act::call([this, in] {
                                        m_isSliding = false;
                                        if (!in) Close(false);
                                    })}));
}

// ---- pages

const T_EmoticonTab* EmojiWorldFrame::_tab() const {
    // Null if no tab is highlighted, so callers have to test the result.
    const int place = m_tabs.GetHighlighted();
    return place < 0 || place >= m_tabs.Count() ? nullptr : m_tabs.GetItems()[place];
}

void EmojiWorldFrame::_fillTabs() {
    const bool isAtGuildWar = FrameManager::m_pThis->GetShown("GVGMainFrame");
    std::vector<const T_EmoticonTab*> tabs;
    // The heroes can't be picked during a guild war. The list keeps pointers to the table's
    // entries, not copies.
    for (const auto& [id, tab] : StaticDB::GetMapEmoticonTab())
        if (tab.State != Emoticon_Hidden && !(isAtGuildWar && id == T_EmoticonTab::Heroes)) tabs.push_back(&tab);
    std::ranges::stable_sort(tabs, {}, &T_EmoticonTab::Order);
    m_tabs.BindAndSelect(tabs, 0);
    if (tabs.empty()) return;
    PlayClickSound();  // as if the tab had been tapped
    _chooseTab(tabs.front());
}

void EmojiWorldFrame::_chooseTab(const T_EmoticonTab* tab) {
    m_chosen = 0;
    const bool isHeroes = tab->ID == T_EmoticonTab::Heroes;
    Visible({{"CanvasMain.ListBoxEmoji", !tab->ID},
             {"CanvasMain.ListBoxEmoji2", tab->ID && !isHeroes},
             {"CanvasMain.ListBoxHeroes", isHeroes}});
    if (isHeroes) return _showHeroes();
    // Emojis are numbered from 1, so a Max of 3 gives 1, 2, 3, and 0 stays free to mean that
    // nothing is chosen.
    std::vector<int> numbers(tab->Max);
    std::iota(numbers.begin(), numbers.end(), 1);
    // The cells of m_large ask _tab() which set their pictures come from, so the tab is
    // highlighted before the numbers are bound.
    m_tabs.HighlightItemCell(int(std::ranges::find(m_tabs.GetItems(), tab) - m_tabs.GetItems().begin()));
    auto& emojis = tab->ID ? m_large : m_emojis;
    emojis.HighlightItemCell(-1);
    emojis.BindItemDatas(std::move(numbers));
}

void EmojiWorldFrame::_showHeroes() {
    std::vector<Hero*> heroes;
    GetMainPlayer()->GetSortedHeroes(heroes);
    std::erase_if(heroes, [](const Hero* hero) { return !hero->info || hero->info->UnFight; });
    // The sort is stable: heroes that SortHero holds equal keep the order of GetSortedHeroes.
    std::ranges::stable_sort(heroes, SortHero);
    m_heroes.HighlightItemCell(-1);
    m_heroes.BindItemDatas(std::move(heroes));
}

bool EmojiWorldFrame::_chooseEmoji(int number) {
    const T_EmoticonTab* tab = _tab();
    // A reserved set is for players who registered before LimitedTime: with a limit of 1000, a
    // register time of 999 may use it and 1000 may not. A refused tap also drops the earlier
    // choice.
    const bool isReserved = tab && tab->ID && tab->State == Emoticon_Reserved &&
                            my<Player_Profile>()->GetRegisterTime() >= u32(tab->LimitedTime);
    m_chosen = isReserved ? 0 : number;
    return !Refuse(isReserved, 38091);
}

// ---- sending

void EmojiWorldFrame::_send() {
    constexpr int ChooseOne = 34875, ChooseOneInWar = 133080;
    if (m_isSliding) return;
    PlayClickSound();
    if (Refuse(!m_chosen, GVGChatFrame::m_pThis.Shown() ? ChooseOneInWar : ChooseOne)) return;
    // If CheckSend says no, m_chosen stays as it is, so that a later call of SendEmoji can still
    // send it.
    const bool isChecked = m_channel == Chat_Alliance || m_channel == Chat_World || m_channel == Chat_Lan;
    if (!isChecked || ChatFrame::m_pThis->CheckSend()) SendEmoji();
}

void EmojiWorldFrame::SendEmoji() {
    const T_EmoticonTab* tab = _tab();
    // Taken and cleared in one step, so a second call without a new choice sends nothing.
    const int chosen = std::exchange(m_chosen, 0);
    if (!tab || !chosen || (m_channel == Chat_Private && m_partner < 0)) return;
    const bool isHero = tab->ID == T_EmoticonTab::Heroes;
    // Emoji 12 of set 3 becomes "3_12"; in the usual set it is "12". A hero is sent as his bare
    // id, and the line kind tells the two apart.
    const std::string text = tab->ID && !isHero ? FormatText("%d_%d", {tab->ID, chosen}) : std::to_string(chosen);
    Hero* hero = isHero ? GetMainPlayer()->GetHeroById(chosen) : nullptr;
    if (isHero && !hero) return;
    if (auto* war = GVGChatFrame::m_pThis.Shown()) {
        Close(false);
        return war->SendEmoji(text);
    }
    if (isHero && m_channel == Chat_Private) {  // both players' lines find the hero by his id there
        // The card is handed to the handler of the server's own message, so that the hero is known
        // on this side before the chat line that names him is requested.
        MSG_RESP_SOCIAL_CHAT_HEROINFO card{};
        card.index = u16(chosen);
        card.isPrivate = 1;
        card.owner = m_partner;
        card.hero = ToSocialHero(hero);
        my<Player_Chat>()->Server_RespSocialChatHeroInfo(&card);
    }
    RequestChat(m_channel, text, m_partner, isHero ? ChatLine_Hero : ChatLine_Emoji);
    Close(false);
    if (m_channel != Chat_Private) ChatFrame::m_pThis->EmojiSent();
}
