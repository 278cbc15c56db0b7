// The pop-up of an egg: the time until it hatches, and its buttons.
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/Swell.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Pet/PetHatcheryFrame.h"
#include "Classes/UI/System/VideoLoadingFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/Lacking.h"

// Fills and drives the pop-up of one egg. _showPopHatchInfo stores the slot and kind that the
// other methods read, then RefreshAdsState picks the row of two or three buttons and calls
// _updatePopUI, which ends in _updatePopInfoTime for the time and the price. Hatching and paying
// work from the same two fields and then close the pop-up, which resets them. A video instead
// leaves the pop-up open and works from its own copy of the egg.
constexpr const char *Pop = "CanvasPopNew", *Shade = "CanvasShade",
                     *Ground = "CanvasShade.ShadeBg";  // takes the touches in some layouts
constexpr int VideoPlacement = 12;

void PetHatcheryFrame::_initPopUI() {
    constexpr int Title = 113008, Now = 113009, Video = 135;
    HideLeftovers({"CanvasPop"});
    auto& main = *Get<D_Canvas>("CanvasPopNew.CanvasMain");
    main.TextId("LabelTitle", Title);
    main.Click("CloseCanvas", [this] { _hidePopHatchInfo(); });
    Click(
        Shade, [this] { _hidePopHatchInfo(); }, Audio_None);
    if (GetControl(Ground))
        Click(
            Ground, [this](D_Control* ground) { _touchGround(*ground); }, Audio_None);
    for (const std::string row : {"ThreeBtnCanvas.", "TwoBtnCanvas."}) {
        auto& pop = *Get<D_Canvas>(Pop);
        // The second letter tells the rows apart: "Th" keeps the plain names, "Tw" leads to names
        // like "TwoBtnCanvas.HatchCanvas2". _popButton builds the same names, so both places must
        // change together.
        const std::string end = row[1] == 'h' ? "" : "2";
        pop.Click(row + "HatchCanvas" + end, [this] { _hatch(); });
        pop.Click(row + "OpenCanvas" + end, [this] { _openNow(); });
        pop.TextId(row + "OpenCanvas" + end + ".Label", Now);
    }
    Click("CanvasPopNew.ThreeBtnCanvas.AdsCanvas", [this] {
        m_videoSlot = m_popSlot;
        m_videoEggKind = m_popEggKind;
        VideoLoadingFrame::m_pThis->showAdsLoadFrame(VideoPlacement, [this] { RefreshAdsState(); });
    });
    TextId("CanvasPopNew.ThreeBtnCanvas.AdsCanvas.Label", Video);
}

// The pop-up itself may let touches through.
void PetHatcheryFrame::_touchGround(const D_Control& ground) {
    const D_Control* pop = Get(Pop);
    const engine::Rect area(0, 0, float(pop->_width()), float(pop->_height()));
    // What counts is where the touch began, converted to the pop-up's own coordinates; inside its
    // rectangle the pop-up stays open.
    if (!area.contains(pop->toNode(ground.GetTouchStart()))) _hidePopHatchInfo();
}

// Chooses the row of buttons both here for _popButton and in RefreshAdsState. If the result
// changes while the pop-up is open, RefreshAdsState has to run, or _popButton would fill the row
// that is hidden.
bool PetHatcheryFrame::_hasVideos() const {
    return g_bAdmobFlag && IsAdsGameIDFlag() && Player_Pet::m_pThis->GetEggVideos();
}

D_Canvas& PetHatcheryFrame::_popButton(const char* name) {
    return *Get<D_Canvas>(
        FormatText(_hasVideos() ? "CanvasPopNew.ThreeBtnCanvas.%s" : "CanvasPopNew.TwoBtnCanvas.%s2", {name}));
}

void PetHatcheryFrame::_showPopHatchInfo(int slot, int kind) {
    // A second call closes the open pop-up, even if it names another egg.
    if (Get(Pop)->isVisible()) return _hidePopHatchInfo();
    m_popSlot = slot;
    m_popEggKind = kind;
    if (GetControl(Ground)) {
        CoverWindow(Shade);
        CoverWindow(Ground);
        Get(Shade)->setZ(99);  // above the slots
        Get(Pop)->setZ(100);
    }
    // Has to come before RefreshAdsState, which returns at once while the pop-up is hidden.
    Visible({{Shade, true}, {Pop, true}});
    Swell(*Get(Pop));
    RefreshAdsState();
}

void PetHatcheryFrame::_hidePopHatchInfo() {
    m_popSlot = NoSlot;
    m_popEggKind = 0;
    Get(Pop)->stopAllActions();
    Visible({{Shade, false}, {Pop, false}});
}

void PetHatcheryFrame::RefreshAdsState() {
    if (!IsShow() || !Get(Pop)->isVisible()) return;
    const bool hasVideos = _hasVideos();
    auto& pop = *Get<D_Canvas>(Pop);
    pop.Visible({{"TwoBtnCanvas", !hasVideos}, {"ThreeBtnCanvas", hasVideos}});
    pop.Get("ThreeBtnCanvas.AdsCanvas")->SetTouchEnable(hasVideos);
    pop.Text("ThreeBtnCanvas.AdsCanvas.AdsNumLab", "%d", Player_Pet::m_pThis->GetEggVideos());
    _updatePopUI();
}

void PetHatcheryFrame::_updatePopUI() {
    constexpr int Full = 113041, Hatch = 113010, Waiting = 113040, Hatching = 113042, UsualPets = 3;
    const Player_Pet& pets = *Player_Pet::m_pThis.get();
    const bool isHeld = m_popSlot == NoSlot;
    // Looks only at the last place, index 2 of three, and so relies on the places being filled
    // from the front.
    const bool hasRoom = pets.IsHatchReady() && pets.GetHatchSlotStatus(Slots - 1) == HatchSlot_Empty;
    // The label doubles as a state. An egg without a place shows Hatch or Full, and Full also
    // appears while the hatchery isn't ready; an egg in a place shows Waiting or Hatching on a
    // button that takes no touches.
    const int label = isHeld                                                    ? hasRoom ? Hatch : Full
                      : pets.GetHatchSlotStatus(m_popSlot) == HatchSlot_Waiting ? Waiting
                                                                                : Hatching;
    D_Canvas& button = _popButton("HatchCanvas");
    button.TextId("Label", label);
    button.SetTouchEnable(isHeld && hasRoom);
    button.Grey("Bkg", !isHeld || !hasRoom);
    auto& main = *Get<D_Canvas>("CanvasPopNew.CanvasMain");
    // Kinds count from 1 and the table from 0, so kind 1 reads IncPets[0]. A kind outside the
    // range shows x3 instead of reading past the table.
    const bool isKnown = m_popEggKind >= 1 && m_popEggKind <= Player_Pet::EggKinds;
    main.Text("NumLabel", "x%d", isKnown ? StaticDB::GetPetSettings().IncPets[size_t(m_popEggKind - 1)] : UsualPets);
    main.Image("ImgEgg", Player_Pet::GetPetEggResourse(m_popEggKind));
    _updatePopInfoTime();
}

// An egg without a place counts as waiting and so needs the whole time of its kind. A hatching egg
// needs what is left, and any other state gives 0.
int PetHatcheryFrame::_getPopHatchTime() const {
    Player_Pet& pets = *Player_Pet::m_pThis.get();
    const E_PetHatchSlot state = m_popSlot == NoSlot ? HatchSlot_Waiting : pets.GetHatchSlotStatus(m_popSlot);
    if (state == HatchSlot_Waiting) return pets.GetHatchTime(m_popEggKind);
    return state == HatchSlot_Hatching ? int(pets.GetHatchLeft()) : 0;
}

// The price is derived from the seconds left, so both are written together and must be refreshed
// together.
void PetHatcheryFrame::_updatePopInfoTime() {
    if (!Player_Pet::m_pThis->IsHatchReady() || !Get(Pop)->isVisible()) return;
    const int seconds = _getPopHatchTime();
    Text("CanvasPopNew.CanvasMain.LabelTime", FormateDateTime(seconds, true));
    auto* price = _popButton("OpenCanvas").Get<D_Canvas>("Canvas");
    ShowPrice(*price, "NumLabel", Player_Pet::GetHatchPrice(seconds), GetMainPlayer()->GetCredit(),
              {.enough = IsArial() ? engine::Color(152, 88, 32) : engine::Color()});
    CentreRow(price, 4);
}

// ---- buttons

void PetHatcheryFrame::_hatch() {
    Player_Pet::m_pThis->MyRequestPetEggHatch(m_popEggKind);
    // Comes after the request because it sets the kind back to 0.
    _hidePopHatchInfo();
}

void PetHatcheryFrame::_openNow() {
    if (!Player_Pet::m_pThis->IsHatchReady()) return;
    // The price is computed anew at the touch, from the time left at that moment. The three
    // parameters are read by position when the order is carried out: slot, kind, way of opening.
    PayAlertFrame::m_pThis->DoPay(Pay_Credit, Player_Pet::GetHatchPrice(_getPopHatchTime()), PayAlert_OpenPetEgg,
                                  {m_popSlot, m_popEggKind, PetOpen_Credit}, this);
    _hidePopHatchInfo();
}

// The pop-up may have closed meanwhile, so the egg was remembered when the video began.
void PetHatcheryFrame::RequestPetOpenEggByAds() {
    Player_Pet::m_pThis->MyRequestPetOpenEgg(m_videoSlot, m_videoEggKind, PetOpen_Video);
}
