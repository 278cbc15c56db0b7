/*
 * Draws a head with its stars, bottom text and badges, for a player's hero, a hero known only from
 * the table, a soldier or an unknown hero. The hero setters keep their subject in m_data, where
 * the methods for talent, skill and camp find it, so those have to be called afterwards. The text
 * at the bottom shares its line with the talent badge, so showing or hiding that badge lays the
 * text out again.
 */
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/DBC/StaticDB_TopLevel.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/UI/Common/Cells/SoldierPicture.h"
#include "uitoolkit/D_CustomCache.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_UI.h"

using namespace engine;

static CRegist<D_HeroNewCanvas> s_regist("HeroNewCanvas.xml",
                                         {"ImageFrame", "ImageCamp", "CanvasTalent", "ImageNumBg", "CanvasTop"});

void D_HeroNewCanvas::SetHero(const T_HeroCustomData& data) {
    // Both badges start hidden, whatever the cell showed before; ShowTalent, ShowSkill and
    // ShowCamp bring them back.
    Visible({{"CanvasTalent", false}, {"ImageCamp", false}});
    m_data = data;
    setVisible(data.hero);
    if (!data.hero || !data.hero->info) return;
    const T_HeroInfo& info = *data.hero->info;
    _drawHead(info);
    // A hero with a top level shows that in place of its stars, with a picture of its own. If the
    // table has no row for it, the number is 1.
    if (data.hero->IsCanPeakLevel() && data.hero->topLevel) {
        const TopLevelInfo* top = StaticDB::GetTopLevelInfoByLvl(data.hero->topLevel);
        _drawStars(top ? int(top->Lv) : 1, "ui/res/common/star04.png");
    } else {
        _drawStars(info.Star, GetHeroNewAwakeResources(info.Awake));
    }
    _showLevel(data.hero->level);
    // The badge was hidden above, so the text gets the full width. _showBadge narrows it if a
    // badge follows.
    _layoutBottom(float(_width()));
    _drawTopNum(data.topNum);
}

void D_HeroNewCanvas::SetHero(const T_HeroInfo* info, int topNum) {
    Visible({{"CanvasTalent", false}, {"ImageCamp", false}});
    setVisible(info);
    if (!info) return;
    _take(info);
    _drawHead(*info);
    _drawStars(info->Star, GetHeroNewAwakeResources(info->Awake));
    // A row of the hero table has no current level to show.
    SetLabelBottom(nullptr);
    _drawTopNum(topNum);
}

void D_HeroNewCanvas::SetHeroInfo(const T_HeroInfo* info) {
    setVisible(info);
    if (!info) return;
    _take(info);
    _drawHead(*info);
    Visible({{"CanvasStar", false},
             {"CanvasTop", false},
             {"CanvasTalent", false},
             {"ImageCamp", false},
             {"ImageNumBg", false}});
}

void D_HeroNewCanvas::SetSoldier(const T_SoldierInfo* soldier, int count) {
    setVisible(soldier);
    if (!soldier) return;
    Visible({{"CanvasStar", false},
             {"CanvasTop", false},
             {"CanvasTalent", false},
             {"ImageCamp", false},
             {"ImageFrame", false}});
    Image("ImageQuality", "ui/res/common/head_bk2_soldier.png");
    Image("ImageHero", SoldierPicture(*soldier));
    // The formatted string is a temporary that lives until this call ends, so SetLabelBottom has
    // to use the pointer at once. A negative count shows no text, while 0 shows "x0".
    SetLabelBottom(count < 0 ? nullptr : FormatText("x%d", {count}).c_str());
}

void D_HeroNewCanvas::SetUnknown(u8 quality, int level, u8 stars, u8 awake, bool talent) {
    Visible({{"CanvasTalent", talent},
             {"ImageCamp", false},
             {"CanvasTop", false},
             {"ImageFrame", awake},
             {"CanvasStar.LabelStar", stars},
             {"CanvasStar.ImageStar", stars}});
    // Qualities above 6 share the picture for 6.
    Image("ImageQuality", "ui/res/common/head_bk2_%d.png", std::min<int>(quality, 6));
    Image("ImageHero", "ui/res/common/head_bk2_quest.png");
    if (talent) Image("CanvasTalent.Image", "icon/skillnew/0.png");
    // The frame is limited to 2 and 3, so an awakened hero of quality 5 gets head_bk2_3a.png.
    if (awake) Image("ImageFrame", "ui/res/common/head_bk2_%da.png", std::clamp<int>(quality, 2, 3));
    if (stars) _drawStars(stars, GetHeroNewAwakeResources(awake));
    if (level < 1) return SetLabelBottom(nullptr);
    _showLevel(level);
    const D_Control* badge = Get("CanvasTalent");
    // If IsArial() holds, the text stops where the badge begins; otherwise it may overlap the
    // badge slightly. Either way the room is kept free even if talent is false.
    _layoutBottom(IsArial() && badge ? float(_width() - badge->_width()) : _widthBesideBadge());
}

void D_HeroNewCanvas::Clear() {
    m_data.topNum = -1;
    m_data.count = 0;
    m_data.hero = nullptr;
    setVisible(false);
}

// A Hero takes precedence over a table row, so _take has to clear the hero for its row to count.
const T_HeroInfo* D_HeroNewCanvas::_info() const { return m_data.hero ? m_data.hero->info : m_data.heroInfo; }

void D_HeroNewCanvas::_take(const T_HeroInfo* info) {
    m_data.hero = nullptr;
    m_data.heroInfo = info;
}

void D_HeroNewCanvas::_drawHead(const T_HeroInfo& info) {
    Image("ImageQuality", "ui/res/common/head_bk2_%d.png", info.Quality);
    Image("ImageHero", GetHeroHeadIcon(info));
    Visible("ImageFrame", info.Awake);
    if (info.Awake) Image("ImageFrame", "ui/res/common/head_bk2_%da.png", info.Quality);
}

void D_HeroNewCanvas::_drawStars(int stars, const std::string& picture) {
    // SetUnknown hides these two by themselves if there are no stars, so showing the canvas around
    // them wouldn't be enough.
    Visible({{"CanvasStar.LabelStar", true}, {"CanvasStar.ImageStar", true}});
    Text("CanvasStar.LabelStar", "%d", stars);
    Image("CanvasStar.ImageStar", picture);
}

void D_HeroNewCanvas::_drawTopNum(int number) {
    Visible("CanvasTop", number > 0);
    if (number <= 0) return;
    Text("CanvasTop.Label", "+%d", number);
    if (D_Control* ground = Get("CanvasTop.Image")) ground->setOpacity(127);
}

void D_HeroNewCanvas::SetTopNumColor(Color color) {
    if (auto* label = Get<D_Label>("CanvasTop.Label")) label->SetColor(color);
}

// ---- the text at the bottom

void D_HeroNewCanvas::SetLabelBottom(const char* text) {
    // Null hides the label and its ground. Otherwise the label is shown, but the ground only if
    // IsArial() holds.
    Visible({{"LabelBottom", text}, {"ImageNumBg", text && IsArial()}});
    if (text) Text("LabelBottom", text);
}

void D_HeroNewCanvas::_showLevel(int level) {
    // This call is needed for the visibility; TextId then sets the words.
    SetLabelBottom("");
    TextId("LabelBottom", Phrase::ShortLevel, level);
}

// Resizes the text at the bottom around its right edge. Its tag keeps the height of the layout.
void D_HeroNewCanvas::_layoutBottom(float width) {
    constexpr int LeastHeight = 18, Margin = 6;
    auto* label = Get<D_Label>("LabelBottom");
    if (!label) return;
    // Only the first call may measure the label, because the next line changes its height. Later
    // calls would otherwise build on their own result.
    if (label->getTag() <= 0) label->setTag(label->_height());
    // A layout height of 14 is raised to 18, while 24 stays as it is.
    label->setContentSize(Size(width, float(std::max(label->getTag(), LeastHeight))));
    // The width must be set before this line, which reads it back. At scale 1, a label 60 wide in
    // a cell of 100 is put at 100 - 60 - 6 = 34.
    label->setPositionX(_width() - label->_width() - Margin * D_UI::m_pThis->GetFixedScale());
    if (!IsArial()) return;
    D_Control* ground = Get("ImageNumBg");
    // The ground is 4 higher than the layout's text and at least 22: a height of 14 gives 22, and
    // 24 gives 28.
    if (ground) ground->setContentSize(Size(ground->getContentSize().width, float(std::max(22, label->getTag() + 4))));
}

float D_HeroNewCanvas::_widthBesideBadge() {
    constexpr int Overlap = 5;
    const D_Control* badge = Get("CanvasTalent");
    // At scale 1, a badge 30 wide in a cell of 100 leaves 100 - 30 + 5 = 75 for the text.
    return badge ? _width() - badge->_width() + Overlap * D_UI::m_pThis->GetFixedScale() : float(_width());
}

// ---- badges

void D_HeroNewCanvas::ShowTalent(bool show) {
    // A cell filled from a table row ignores this, because the talent is asked of a Hero.
    if (m_data.hero) _showBadge(show, show ? m_data.hero->GetTalentSkillId() : 0);
}

void D_HeroNewCanvas::ShowSkill(bool show) {
    const T_HeroInfo* info = _info();
    if (!info) return;
    const T_SkillInfo* first = StaticDB::GetSkillInfo(info->Skill1, 1);
    // Without a Hero, the row's Skill1 stands in; if that isn't found either, the id is 0.
    _showBadge(show, m_data.hero ? m_data.hero->GetSkillId() : first ? first->Id : 0);
}

void D_HeroNewCanvas::_showBadge(bool show, u16 skill) {
    Visible("CanvasTalent", show);
    const T_SkillInfo* info = show ? StaticDB::GetSkillInfo(skill) : nullptr;
    if (show && !info) return;
    if (info) Image("CanvasTalent.Image", "icon/skillnew/%s.png", info->Icon.data());
    const D_Control* bottom = Get("LabelBottom");
    // Hiding the badge gives the text its full width back, so this runs in both cases.
    if (bottom && bottom->isVisible()) _layoutBottom(show ? _widthBesideBadge() : float(_width()));
}

void D_HeroNewCanvas::ShowFateLevel(int level) {
    // The fate level takes the place of the stars. A negative level hides the canvas, while 0 is
    // still drawn.
    Visible("CanvasStar", level >= 0);
    if (level >= 0) _drawStars(level, "ui/res/HeroNew/star.png");
}

void D_HeroNewCanvas::ShowCamp(bool show) {
    const T_HeroInfo* info = _info();
    // Unlike ShowCamp2, this shows the camp only if HasHeroProtector agrees for the hero's race.
    _showCamp(show && info && HasHeroProtector(info->Race));
}

void D_HeroNewCanvas::ShowCamp2(bool show) { _showCamp(show); }

void D_HeroNewCanvas::_showCamp(bool show) {
    const T_HeroInfo* info = _info();
    if (!info) return;
    // Race 3 shows icon_3.png. A race outside 1 to 5 hides the picture, whatever the caller asked
    // for.
    const bool hasCamp = info->Race >= 1 && info->Race <= 5;
    Visible("ImageCamp", show && hasCamp);
    if (show && hasCamp) Image("ImageCamp", "ui/res/Protector/icon_%d.png", info->Race);
}

// The count is only a switch here: this works from 0 and DelCount from 1. The result tells whether
// anything changed, and the cell is grey while the count is back at 0.
bool D_HeroNewCanvas::AddCount() {
    if (m_data.count != 0) return false;
    m_data.count = 1;
    SetGray(false);
    return true;
}

bool D_HeroNewCanvas::DelCount() {
    if (m_data.count != 1) return false;
    m_data.count = 0;
    SetGray(true);
    return true;
}

void FillHeroToChoose(D_Paths*, D_Canvas& cell, Hero* hero) {
    auto* head = cell.Get<D_HeroNewCanvas>("HeroNewCanvas");
    // SetHero must come first, because it hides both badges and stores the hero from which the
    // next two calls draw them.
    head->SetHero(hero);
    head->ShowTalent(true);
    head->ShowCamp(true);
}
