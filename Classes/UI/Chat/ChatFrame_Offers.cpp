// Taps on lines: heroes to look at, translations, gifts, events, and alliances to join.
#include "Classes/DBC/StaticDB_Emergency.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/Chat/ChatHeroInfoFrame.h"
#include "Classes/UI/Chat/ChatTabs.h"
#include "Classes/UI/Event/Emergency/EmergencyMain.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ScrollViewEx.h"
#include "uitoolkit/D_UI.h"

// Redraws chat lines that carry more than text and answers taps on them. A translation or a gift
// result arrives after the tap, so its handler searches the tabs' controls for the line again,
// changes the ChatLine stored there and then redraws it. Gift and event bubbles get their click
// handlers while being drawn; these hold copies of what they need, since they run long after the
// drawing has returned. A request to join an alliance passes several checks before it is sent.
void ChatFrame::_heroInfoClick(const SOCIAL_HEROINFO& hero) {
    _hideAllPopMenu();
    ChatHeroInfoFrame* card = ChatHeroInfoFrame::m_pThis;
    SetPopFrame(card);
    card->Show(hero);
    SetAllEditBox(false);
}

// ---- translations

void ChatFrame::TranslateResult(i64 key, const std::string& text) {
    // The key is the address of the line's control, compared as a number and not followed. If the
    // line has gone in the meantime, nothing matches and the result is dropped.
    for (int tab = ChatTab_World; tab < ChatTab_Count && GetRoot(); ++tab) {
        for (const auto& control : m_views[tab].view->GetContent()->GetControls()) {
            auto* said = reinterpret_cast<i64>(control.get()) == key ? control->GetData<ChatLine>() : nullptr;
            if (!said) continue;
            if (!said->isTranslating && said->translation.empty()) return;  // an earlier line here has asked
            // Cleared before the test for empty text, so that a failure ends the waiting too.
            said->isTranslating = false;
            if (text.empty()) return;  // the phone has failed; another tap asks again
            said->translation = PlainText(text);
            // A flip, not a plain true: if the line already shows its translation, a further
            // result brings the original text back.
            said->showsTranslation = !said->showsTranslation;
            auto& line = static_cast<D_Canvas&>(*control);
            const std::string& shown = said->showsTranslation ? said->translation : said->text;
            _setLabelContentText(line, shown + " ", E_ChatFrameTab(tab));  // a wider bubble tells it from the others
            return _refreshChatScrollView(E_ChatFrameTab(tab), nullptr);
        }
    }
}

// ---- gifts

void ChatFrame::_reflashSnatchGiftBag(D_Canvas& line, const T_SnatchGiftBag& gift) {
    // The record may be null. A bag counts as taken if either the line or this record says so.
    const MSG_RESP_SNATCH_GIFT_BAG_INFO* known = my<Player_Chat>()->GetSnatchGiftBag(gift);
    const bool isOver = gift.isTaken || (known && known->isTaken == 1), isMine = gift.sender == GetUserId();
    line.Visible("CanvasContent.L_2", isOver);
    // A taken bag of the player's own gives dialog_04_1.png, an open one from somebody else
    // dialog_03.png.
    line.Image("CanvasContent", "ui/res/chatnew/dialog_%s%s.png", isOver ? "04" : "03", isMine ? "_1" : "");
    line.Click("CanvasContent", [gift, isOver] {
        T_SnatchGiftBag tapped = gift;
        // The copy carries the state worked out above, so a bag that just the record knows as
        // taken is also passed on as taken.
        tapped.isTaken = isOver;
        my<Player_Chat>()->DoGetSnatchGiftBagInfo(tapped);
    });
}

void ChatFrame::Server_RespSnatchGiftBag(const MSG_RESP_SNATCH_GIFT_BAG_INFO* result) {
    const T_SnatchGiftBag gift{result->sender, result->id, result->channel, false};
    for (const View& view : m_views) {
        // A tab may have no view yet.
        if (!view.view) continue;
        for (const auto& control : view.view->GetContent()->GetControls()) {
            auto* said = control->GetData<ChatLine>();
            if (!said || said->kind != ChatLine_SnatchGift || !said->gift.IsSame(gift)) continue;
            // Stored before the redraw, which reads the flag from the line's gift. The search ends
            // at the first line that matches.
            said->gift.isTaken = result->isTaken == 1;
            return _reflashSnatchGiftBag(static_cast<D_Canvas&>(*control), said->gift);
        }
    }
}

// ---- an event that a player shares: "event_item_boss"

void ChatFrame::_reflashEme(D_Canvas& line, const ChatLine& share) {
    const std::vector<int> numbers = SplitStdStringInt(share.text, "_");
    // "12_3_45" means event 12, item 3, boss 45. Anything but three numbers gives null here,
    // before an element is read, and the bubble stays as it was.
    const T_Emergency* event = numbers.size() == 3 ? StaticDB::GetEmergency(numbers[0]) : nullptr;
    if (!event || !StaticDB::GetEmergencyItem(numbers[0], u8(numbers[1]))) return;
    const int item = numbers[1], boss = numbers[2];
    const bool isMine = share.user == GetUserId();
    const float scale = D_UI::m_pThis->GetFixedScale();
    line.TextId("CanvasContent.L_2", event->TextID);
    for (const char* label : {"CanvasContent.L_1", "CanvasContent.L_2"})
        line.Get<D_Label>(label)->SetHorizontalAlignment(Text_Center);
    line.Image("CanvasContent.Eme.a", "ui/res/Emergency/h_%db.png", item);
    line.Image("CanvasContent.Eme.b", "ui/res/Emergency/h_%d.png", item);
    // Here "_1" marks the lines of others; for gifts it marks the player's own.
    line.Image("CanvasContent", "ui/res/Emergency/c_%d%s.png", item, isMine ? "" : "_1");
    line.Click("CanvasContent", [boss] { EmergencyMain::m_pThis->Show(boss); });
    if (!isMine) return;
    D_Control* bubble = line.Get("CanvasContent");
    bubble->setPositionX(float(line._width() - bubble->_width()) - 114 * scale);
    line.Get("CanvasContent.Eme")->setPositionX(-50 * scale);
    for (const char* label : {"CanvasContent.L_1", "CanvasContent.L_2"}) line.Get(label)->setPositionX(57 * scale);
}

// ---- an alliance that looks for members

void ChatFrame::_jionClick(i32 alliance, u32 power) {
    Player* player = my<Player>();
    // The checks stop at the first that fails, so later ones add no message of their own. Battle
    // power equal to the demand is enough.
    if (Refuse(player->GetConsortiaMySelf()->IsIn(), 36032) || !player->CheckName() ||
        Refuse(player->GetConsoritiaBuildingLevel() < 1, 36159) || Refuse(player->GetBattlePower() < power, 36038))
        return;
    RequestJoinConsortia(alliance, 0);
}
