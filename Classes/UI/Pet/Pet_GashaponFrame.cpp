/*
 * Runs the drum from the touch to the fallen egg. _draw locks the button and sends the request,
 * RespPetGashapon unlocks it and starts the fall, and _playEnd updates the egg counts and lets the
 * door close three seconds later. Refresh renews the number of draws at each call, but the egg
 * counts only once after m_knowsEggs was reset, so that a drawn egg isn't counted before it is
 * seen falling. The help pop-up shows the progress towards more draws.
 */
#include "Classes/UI/Pet/Pet_GashaponFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Common/Swell.h"
#include "Classes/UI/Pet/PetHatcheryFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"

constexpr const char *Door = "CanvasHouse.CanvasDoor", *DrawButton = "CanvasHouse.GashaponCanvas",
                     *Draws = "CanvasHouse.NumLabel", *Pop = "CanvasPopNew", *Shade = "ShadeBg",
                     *Comment = "CanvasPopNew.CommentListBox";  // some layouts have a plain label in its place

// How much higher the text is than the list in which it stands.
static float hiddenPart(D_ListBox& comment) {
    // Needs a first row, which _setText appends. A text of 300 in a list of 200 gives 100, and a
    // text that fits gives a negative number.
    return comment.Data(0)->Get<D_Label>("Txt")->getFontContentSize().height - float(comment._height());
}

void Pet_GashaponFrame::_initUI() {
    Click("CanvasHouse.HatcheryCanvas", [this] {
        Close(false);
        PetHatcheryFrame::m_pThis->Show();
    });
    Click(DrawButton, &Pet_GashaponFrame::_draw);
    Click("BtnClose", [this] { Close(false); });
    Click("CanvasHouse.HelpCanvas.Canvas", &Pet_GashaponFrame::_showHelp);
    TouchOutside("CanvasHouse.HelpCanvas.Canvas");
    Click(Shade, &Pet_GashaponFrame::_hideHelp, Audio_None);
    Click("#ButtonPopClose", [this] { Close(false); });
    HideLeftovers({"CanvasPop"});
    if (!GetControl(Comment)) return;
    Click(
        "CanvasPopNew.UpSignImg", [this] { _scrollHelp(false); }, Audio_None);
    Click(
        "CanvasPopNew.DownSignImg", [this] { _scrollHelp(true); }, Audio_None);
}

void Pet_GashaponFrame::_setText() {
    constexpr int Hatchery = 113003, Draw = 113002, Tip = 113018, Tasks = 31740, Credit = 113017, About = 113016;
    Image(Shade, "ui/res/shade.png");
    CoverWindow(Shade);
    TextId("TipLabel", Tip);
    TextId("CanvasHouse.HatcheryCanvas.Txt", Hatchery);
    TextId("CanvasHouse.GashaponCanvas.Txt", Draw);
    auto& pop = *Get<D_Canvas>(Pop);
    pop.TextId("TitleCanvas.Label", Phrase::Help);
    pop.TextId("TaskCanvas.Label", Tasks);
    pop.TextId("CreditNumCanvas.Label", Credit);
    for (const char* progress : {"TaskCanvas", "CreditNumCanvas"}) {
        auto* panel = pop.Get<D_Canvas>(progress);
        // Runs after the labels have their text, since the place of the number depends on the
        // label's width.
        PlaceAfter(panel->Get("Label"), panel->Get("Num"), 10);
    }
    auto* comment = dynamic_cast<D_ListBox*>(GetControl(Comment));
    if (!comment) return ScrollText("CanvasPopNew.Txt", GetTextInfo(About));
    // The list may already have its row from an earlier call; a second one would repeat the text.
    if (!comment->Count()) comment->Append();
    comment->Data(0)->TextId("Txt", About);
    comment->AdjustViewAtIndex(0);
    const bool isLong = hiddenPart(*comment) >= 0;
    comment->SetScrollEnabled(isLong);
    for (const char* arrow : {"CanvasPopNew.UpSignImg", "CanvasPopNew.DownSignImg"}) {
        Visible(arrow, isLong);
        Get(arrow)->SetTouchEnable(isLong);
    }
}

void Pet_GashaponFrame::_initData() {
    m_knowsEggs = false;
    Listen(SessionResumed, [this] {  // an answer may have been lost
        m_knowsEggs = false;
        RequestPetGashaponInfo();
    });
    RequestPetGashaponInfo();
    _hideHelp();
    _closeDoor();
    _updateDraws();
}

void Pet_GashaponFrame::Close(bool animated) {
    if (!IsShow()) return;
    _stopUIEffect(Door, 1);
    // Cancels the delayed _closeDoor that _playEnd may have started, so that it doesn't run on a
    // closed screen.
    Get(DrawButton)->stopAllActions();
    _hideHelp();
    BaseFrameTip::Close(animated);
}

void Pet_GashaponFrame::Refresh() {
    if (!IsShow()) return;
    _updateDraws();
    // Sets the flag and tests its former value in one step. Later calls skip the eggs, whose
    // counts then wait for _playEnd or _closeDoor.
    if (!std::exchange(m_knowsEggs, true)) _updateEggNum();
}

void Pet_GashaponFrame::_updateDraws() {
    // Without the drum's information the button takes no touches. Once it is there, a call also
    // frees a button that _draw had locked.
    Get(DrawButton)->SetTouchEnable(Player_Pet::m_pThis->HasGashaponInfo());
    Text(Draws, "%d", Player_Pet::m_pThis->GetGashaponDraws());
}

void Pet_GashaponFrame::_updateEggNum() {
    for (int kind = 1; kind <= Player_Pet::EggKinds; ++kind)
        Text(FormatText("CanvasHouse.EggCanvas_%d.Num", {kind}), "%d", Player_Pet::m_pThis->GetPetEggNum(kind));
}

// ---- drawing

void Pet_GashaponFrame::_draw() {
    constexpr int NoDraws = 113055, NestsAreFull = 34748;
    // Ends a reveal that is still on screen before the checks below, so that even a refused draw
    // leaves the drum at rest.
    _closeDoor();
    if (!Player_Pet::m_pThis->HasGashaponInfo()) return;
    if (!Player_Pet::m_pThis->GetGashaponDraws()) return ShowMsg(NoDraws);
    if (!Player_Pet::m_pThis->GetPetEggMinRemainNum()) return ShowMsg(NestsAreFull);
    Get(DrawButton)->SetTouchEnable(false);  // until the server answers
    RequestPetGashapon(0, 0);
}

void Pet_GashaponFrame::RespPetGashapon(const MSG_RESP_PET_GASHAPON* message) {
    if (!IsShow()) return;
    // Comes before the check of the result, so that a failed draw frees the button too.
    Get(DrawButton)->SetTouchEnable(true);
    if (message->result) return;
    // Only the first fitting entry is shown. The range matters because the kind selects the effect
    // to play.
    for (const auto& entry : message->entries())
        if (!entry.flag && entry.kind >= 1 && entry.kind <= Player_Pet::EggKinds) return _playDoor(entry.kind);
}

// Each kind of egg has an effect, whose status 1 shows it falling; status 0 of the first is the drum at rest.
constexpr int FirstEgg = 117;

void Pet_GashaponFrame::_closeDoor() {
    _stopUIEffect(Door, 1);
    _playUIEffect(FirstEgg, Door);
    Visible(Draws);
    Get(DrawButton)->stopAllActions();
    _updateEggNum();
}

void Pet_GashaponFrame::_playDoor(int kind) {
    constexpr int Falls = 1;
    Visible(Draws, false);
    _stopUIEffect(Door, 1);
    // Kind 1 plays effect 117, kind 3 effect 119. _playEnd follows when the fall is over.
    Get(Door)->PlayUIEffect(FirstEgg + kind - 1, 0, nullptr, {this, &Pet_GashaponFrame::_playEnd}, Falls);
    AudioManager::m_pThis->PlayEffect(1051);
}

void Pet_GashaponFrame::_playEnd(int) {
    using namespace engine::act;
    if (!IsShow()) return;
    _updateEggNum();
    D_Control* button = Get(DrawButton);
    button->stopAllActions();
    // The timer runs on the draw button, which is why Close and _closeDoor stop that button's
    // actions.
    button->runAction(sequence({delay(3), call([this] { _closeDoor(); })}));
}

// ---- how to get more draws

void Pet_GashaponFrame::_hideHelp() {
    Get(Pop)->stopAllActions();
    Visible({{Shade, false}, {Pop, false}});
}

void Pet_GashaponFrame::_scrollHelp(bool down) {
    auto* comment = Get<D_ListBox>(Comment);
    // The limit at 0 keeps the bounds of the clamp below in order when the text is shorter than
    // the list. A touch moves the text by a third: with 90 hidden, going down leads from -90 at
    // the top to -60, -30 and 0 at the end.
    const float hidden = std::max(hiddenPart(*comment), 0.f), step = down ? hidden / 3 : -hidden / 3;
    const engine::Point at = comment->GetViewOffset();
    comment->AdjustViewOffset({at.x, std::clamp(at.y + step, -hidden, 0.f)});
}

void Pet_GashaponFrame::_showHelp() {
    // The information is dereferenced below, so the pop-up can't open without it.
    if (!Player_Pet::m_pThis->HasGashaponInfo()) return;
    const auto& info = *Player_Pet::m_pThis->GetPetGashaponInfo();
    Visible({{Shade, true}, {Pop, true}});
    auto* pop = Get<D_Canvas>(Pop);
    Swell(*pop);
    pop->Text("TaskCanvas.Num", "%d/%d", info.tasks, StaticDB::GetPetSettings().Times[2]);
    pop->Get<D_Canvas>("TaskCanvas")->ForEach("Canvas_%d", 1, 2, [&](D_Canvas& step, int n) {
        step.Visible("Img", n <= info.tasks);
    });
    _fillCredit(info.credit);
}

// The progress has three steps, each with a bar of its own.
void Pet_GashaponFrame::_fillCredit(int credit) {
    constexpr int MostShown = 900;
    const auto& steps = StaticDB::GetPetSettings().Gem;
    auto* panel = Get<D_Canvas>("CanvasPopNew.CreditNumCanvas");
    // A credit of 900 shows as it is, 901 as "900+". The bars below still use the real credit.
    panel->Text("Num", credit >= 0 && credit <= MostShown ? std::to_string(credit) : std::to_string(MostShown) + "+");
    panel->ForEach("Canvas_%d", 1, 3, [&](D_Canvas& step, int n) {
        // Each bar starts where the one before ends. With steps of 100 and 300, a credit of 200
        // fills the first bar and half of the second. The division is reached only between begin
        // and end, so it can't be by zero.
        const int end = steps[size_t(n - 1)], begin = n > 1 ? steps[size_t(n - 2)] : 0;
        const float part = credit >= end ? 1 : credit > begin ? float(credit - begin) / float(end - begin) : 0;
        auto* bar = step.Get<D_Image>("Img");
        bar->setVisible(part > 0);
        // Cuts the image to whole units instead of squeezing it: half of a bar 81 wide shows 40.
        bar->SetImageRect({0, 0, float(int(part * float(bar->_width()))), float(bar->_height())});
        step.Text("NumLabel", "%d", end);
    });
}
