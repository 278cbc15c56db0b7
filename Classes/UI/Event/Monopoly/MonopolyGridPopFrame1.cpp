/*
 * Shows what the last roll brought, either a hero with a sentence or a list of bonuses, and
 * uncovers it behind a running figure. Show fills the window first, because _playAction then draws
 * the finished content into a picture and reveals that picture through a growing mask while the
 * real canvas is hidden. _overMove ends the run, whether it is complete, the window is closed or
 * Show is called again, and brings the real canvas back.
 */
#include "Classes/UI/Event/Monopoly/MonopolyGridPopFrame1.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Monopoly.h"
#include "Classes/Logic/Event/Monopoly/Player_Monopoly.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Event/Monopoly/MonopolyBonuses.h"
#include "Classes/UI/Event/Monopoly/MonopolyHeroes.h"
#include "engine/Action.h"
#include "map/NodeManager.h"
#include "uitoolkit/D_Canvas.h"

using namespace engine;

constexpr const char *Main = "CanvasMain", *Stranger = "CanvasMain.CanvasCenter.Canvas1",
                     *Strength = "CanvasMain.CanvasCenter.Canvas2", *Sentence = "CanvasMain.CanvasCenter.Label2",
                     *Title = "CanvasMain.LabelTitle", *Hidden = "CanvasMain.CanvasBg.Img3";

static const MSG_RESP_MONOPOLY_ROLL& roll() { return Player_Monopoly::m_pThis->GetMonopolyShakeInfo(); }

void MonopolyGridPopFrame1::_initUI() {
    BindBonuses(*Get<D_Canvas>(Strength), BoardBonuses);
    Click("CanvasMain.ButtonOk", [this] {
        PlayClickSound();  // even if the button itself is silent
        Close(true);
    });
}

void MonopolyGridPopFrame1::Show(int type, int level) {
    Show(true);
    // Ends a run left over from an earlier Show, so that the old curtain is gone and the main
    // canvas is visible before it is drawn again.
    _overMove();
    Visible({{Stranger, type == Grid_Hero}, {Strength, type != Grid_Hero}});
    type == Grid_Hero ? _refreshInfo1(level) : _refreshInfo2();
    _playAction();
}

void MonopolyGridPopFrame1::_refreshInfo1(int level) {
    constexpr int AStranger = 192507, FirstPercentage = 3, LastPercentage = 4;
    TextId(Title, AStranger);
    ShowHero(*Get<D_HeroNewCanvas>("CanvasMain.CanvasCenter.Canvas1.HeroNewCanvas"),
             {roll().hero, roll().talent, roll().topLevel, roll().heroLevel, roll().protectorLevel, {}});
    const T_MonopolyGridLv* info = StaticDB::GetMonopolyGridLvConfig(Grid_Hero, u16(level));
    const T_HeroInfo* hero = StaticDB::GetHeroInfo(roll().hero);
    if (!info) return;
    // Only levels 3 and 4 give a percentage: a BufferValue of 10 reads "10%" at level 3 but "10"
    // at level 2.
    const bool isPercentage = level >= FirstPercentage && level <= LastPercentage;
    const std::string value = std::to_string(info->BufferValue) + (isPercentage ? "%" : "");
    TextId(Sentence, info->TextID, GetTextInfo(hero ? u32(hero->NameID) : 0), value);
}

void MonopolyGridPopFrame1::_refreshInfo2() {
    enum { All = 192513, OnceMore };
    BonusValues values;
    AddBonuses(values, roll().bonuses());
    TextId(Title, All);
    TextId(Sentence, OnceMore);
    ShowBonuses(*Get<D_Canvas>(Strength), BoardBonuses, values);
}

void MonopolyGridPopFrame1::Close(bool animated) {
    if (!IsShow()) return;
    _overMove();
    // _overMove only stops the figure, which stays in the window after its run; it is taken away
    // here or by the next _playAction.
    if (m_runner) m_runner->removeFromParent();
    m_runner = nullptr;
    FormBase2::Close(animated);
}

// ---- the window is a picture that shows as far as the figure has run

void MonopolyGridPopFrame1::_playAction() {
    constexpr int Runner = 9130;
    constexpr float High = 487, Begin = 0.3f, Run = 1, Beside = 20;
    auto* main = Get<D_Canvas>(Main);
    D_Control *hidden = Get(Hidden), *ground = hidden->GetCanvas();
    const Size size = main->getContentSize();
    const float way = float(ground->_width()) + Beside;
    if (m_runner) m_runner->removeFromParent();
    m_runner = NodeManager::GetInstance()->GetNode(Runner, 1);
    hidden->setVisible(false);
    // Without the figure there is no run: the main canvas was never hidden, so the window is
    // simply there.
    if (!m_runner) return;

    RenderTexture* picture = RenderTexture::create(int(size.width), int(size.height));
    const Point at = main->getPosition();
    // The canvas is drawn at its own position, but the picture is only as large as the canvas. It
    // therefore moves to the origin for the drawing and back afterwards.
    main->setPosition({});
    constexpr const char* Later[] = {Title, "CanvasMain.Image_1", "CanvasMain.ButtonOk"};  // appear at the end
    // These parts are missing from the picture only. They are visible in the canvas again right
    // after the drawing, so they appear when _overMove shows it.
    for (const char* part : Later) Visible(part, false);
    picture->beginWithClear(0, 0, 0, 0);
    picture->draw(main);
    picture->end();
    for (const char* part : Later) Visible(part);
    main->setPosition(at);
    picture->setPosition(size.width / 2, size.height / 2);
    Sprite* mask = Sprite::create("ui/res/bg/mask05.png");
    // Anchored at its right edge, the mask grows from right to left, the way the figure runs.
    mask->setAnchor({1, 0});
    mask->setPosition(ground->getPositionX() + way, 0);
    mask->setScaleY(size.height / mask->getContentSize().height);
    mask->setScaleX(0);
    m_curtain = ClippingNode::create(mask);
    m_curtain->setPosition(at);
    m_curtain->addChild(picture);
    main->getParent()->addChild(m_curtain);
    main->SetOriginalVisible(false);

    const Point middle = at + ground->getPosition() + hidden->getPosition() +
                         Point(float(hidden->_width()) / 2, float(hidden->_height()) / 2);
    // Fits the figure to the height of the hidden image: at a height of 974 and an own scale of 1
    // it gets 974 / 487 = 2, and starts at 0.8 of that, 1.6.
    const float scale = m_runner->getScaleX() * float(hidden->_height()) / High;
    main->getParent()->addChild(m_runner, 5);
    m_runner->setPosition(middle + Point(way, 0));
    m_runner->setScale(0.8f * scale);
    m_runner->Play(0);
    m_runner->PlayWithoutMap();
    // part goes from 0 to 1. With a way of 400 and part 0.25 the figure is still 300 to the right
    // of the middle, and the mask is 100 wide.
    const auto run = [=, this](float part) {
        m_runner->setPosition(middle + Point(way * (1 - part), 0));
        mask->setScaleX(way * part / mask->getContentSize().width);
    };
    m_runner->runAction(
        act::sequence({act::scaleTo(Begin, scale), act::during(Run, run), act::call([this] { _overMove(); })}));
}

// Curtain and actions must end together: the run's callback holds a plain pointer to the mask,
// which belongs to the curtain. Calling this with no run under way does no harm.
void MonopolyGridPopFrame1::_overMove() {
    if (m_curtain) m_curtain->removeFromParent();
    m_curtain = nullptr;
    if (m_runner) m_runner->stopAllActions();
    if (GetRoot()) Visible(Main);
}
