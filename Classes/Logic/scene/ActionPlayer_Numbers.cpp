// The numbers that fly up from units: the amount of a blow or a heal.
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StateView.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/NumberTip.h"
#include "engine/Format.h"
#include "map/EffectPlayer2.h"
#include "map/EffectTool.h"

using engine::Color;
using engine::Rect;

// Shows amounts as rows of digit sprites that fly up from a unit. PlayNumber keeps one NumberTip
// per node, found again by HolderTag, formats the value, cuts each character out of the shared
// texture with glyph and hands the sprites to EffectPlayer2. When an effect ends it calls
// Digit::ended, which removes the sprite, and the destructor lowers the count that limits how many
// exist at once.
static constexpr int HolderTag = 123456;
enum E_NumberEffect { Effect_Strong = 8157, Effect_Normal = 8158 };

NumberTip* NumberTip::create(engine::Texture* texture) {
    auto* tip = engine::autorelease(new NumberTip);
    tip->setTexture(texture);
    return tip;
}

void NumberTip::onExit() {
    SpriteBatch::onExit();
    // The flights run in EffectPlayer2, not in this node, so they are stopped here when the tip
    // leaves the scene.
    for (engine::Node* digit : getChildren()) EffectPlayer2::GetInstance()->Stop(digit);
}

// The part of the picture with this character; M is the word for a miss.
static Rect glyph(char character) {
    constexpr Rect Digits[] = {{0, 0, 30, 42},   {32, 0, 28, 42},  {60, 0, 28, 42},  {88, 0, 28, 42},
                               {117, 0, 31, 42}, {148, 0, 27, 42}, {176, 0, 30, 42}, {206, 0, 30, 42},
                               {236, 0, 30, 42}, {267, 0, 30, 42}};
    if (character == '-') return {178, 76, 30, 9};
    if (character == '+') return {138, 65, 30, 30};
    if (character == 'M') return {5, 51, 122, 42};
    // Only 0 to 9 may arrive here; another character would index outside the table.
    return Digits[character - '0'];
}

static Color colorOf(int value, int type, AttackType attack) {
    constexpr Color Heal(0, 255, 0), Damage(255, 0, 0), Strong(230, 188, 47), First(255, 248, 43),
        Second(217, 126, 255);
    // The order decides: a normal heal is green whatever the attack, and attacks 2 and 1 keep
    // their colors even for hits that are not normal.
    if (type == Hit_Normal && value > 0) return Heal;
    if (attack == 2) return Second;
    if (attack == 1) return First;
    return type == Hit_Normal ? Damage : Strong;
}

namespace {

struct Digit : engine::Sprite {
    // Counts the living digits of all units together, not those of one tip.
    static inline int count = 0;
    Digit() { ++count; }
    ~Digit() override { --count; }
    void ended(int, engine::Node*) { removeFromParent(); }
};

Digit* addDigit(NumberTip* tip, char character, Color color, engine::Point at) {
    auto* digit = engine::autorelease(new Digit);
    digit->setTexture(tip->getTexture());
    digit->setTextureRect(glyph(character));
    digit->setColor(color);
    digit->setPosition(at);
    tip->addChild(digit);
    return digit;
}

void fly(Digit* digit, int effect) { EffectPlayer2::GetInstance()->Play(digit, effect, 0, {digit, &Digit::ended}); }

}  // namespace

void ActionPlayer::PlayNumber(INode* node, int value, int type, AttackType attack) {
    constexpr float HolderScale = 0.2f, MissHeight = 60;
    constexpr int MostDigits = 500;  // a video may have thousands of blows in each frame
    const bool isCrowded = StateViews::Of(GameLogic::m_pThis->GetState()).isCrowded;
    // The limit is tested before the digits are made, so one number can pass it: at 500, +1234
    // still appears and makes 505.
    if (!node || !m_playsNumbers || (g_bLowConfig && isCrowded) || Digit::count > MostDigits) return;
    auto* tip = static_cast<NumberTip*>(node->getChildByTag(HolderTag));
    if (!tip) {
        engine::Texture* digits = engine::TextureCache::instance()->load("animation2/PlayNumber/1.png.pvr.ccz");
        if (!digits) return;
        tip = NumberTip::create(digits);
        node->AddTip(tip);
        tip->setTag(HolderTag);
    }
    tip->setScale(HolderScale);
    if (type == Hit_Missed) return fly(addDigit(tip, 'M', {}, {0, MissHeight}), Effect_Strong);

    const Color color = colorOf(value, type, attack);
    const std::string text = engine::format(value > 0 ? "+%d" : "%d", value);
    const float height = 50 + 10 * RandomSide();
    float width = 0;
    std::vector<Digit*> digits;
    for (char character : text) {
        digits.push_back(addDigit(tip, character, color, {width, height}));
        width += glyph(character).size.width;
    }
    EffectPlayer2::GetInstance()->RefreshRandomXY();
    for (Digit* digit : digits) {
        // The total width is known only now, so each digit moves left by half of it: -25 is 30 +
        // 28 + 27 = 85 wide and moves by 42.5. Only the value 0 has a single character, which
        // stays in place.
        if (digits.size() > 1) digit->setPositionX(digit->getPositionX() - width / 2);
        fly(digit, type == Hit_Normal ? Effect_Normal : Effect_Strong);
    }
}
