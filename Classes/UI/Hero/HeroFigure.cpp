/*
 * Puts animated figures of a hero and his pet into a control and lets the hero strike.
 * ShowHeroFigure hangs a stage node into the holder, and fixed tags on the stage and the hero's
 * figure let figureIn find them later. The holder's own tag records which pair is shown, so it
 * can't serve another purpose.
 */
#include "Classes/UI/Hero/HeroFigure.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/UI/Common/NodePicture.h"
#include "engine/Action.h"
#include "map/ShadowBase.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Image.h"

constexpr int StageOfFigures = 1, ChiefFigure = 2;  // tags

static INode* figureIn(D_Control* holder) {
    engine::Node* stage = holder->getChildByTag(StageOfFigures);
    return stage ? dynamic_cast<INode*>(stage->getChildByTag(ChiefFigure)) : nullptr;
}

static INode* addFigure(engine::Node* stage, u16 baseId, engine::Point at, bool isLit) {
    INode* figure = ActionPlayer::GetInstance()->GetHeroNodeByHeroBaseId(baseId, isLit);
    if (!figure) return nullptr;
    figure->setPosition(at);
    figure->PlayWithoutMap();
    ActionPlayer::GetInstance()->PlayAction(figure, Action_Stand, 0, 0, true);
    if (!isLit) {
        auto* shadow = ShadowBase::create();
        shadow->AddShadow(figure);
        stage->addChild(shadow);
    }
    stage->addChild(figure);
    return figure;
}

INode* ShowHeroFigure(D_Control* holder, u16 hero, u16 pet, float size, float petHeight, bool isLit) {
    // Hero and pet share one number, the hero in the upper 16 bits: hero 3 with pet 5 gives
    // 196613.
    const int figures = int(u32(hero) << 16 | pet);
    holder->setVisible(hero);
    // The old stage and the tag stay while the holder is hidden, so the same pair can return
    // without being built again.
    if (!hero) return nullptr;
    if (holder->getTag() == figures) return figureIn(holder);
    holder->setTag(figures);
    auto* stage = engine::autorelease(new engine::Node);
    stage->setTag(StageOfFigures);
    INode* figure = addFigure(stage, hero, {}, isLit);
    if (figure) figure->setTag(ChiefFigure);
    // Dividing by both scales keeps the pet's distance the same at any size: with size 0.5 and
    // scale 1, the 60 becomes 120 on the stage.
    if (pet) addFigure(stage, pet, engine::Point(60, petHeight) / (size * holder->getScaleX()), isLit);
    ShowNode(holder, stage, size);
    return figure;
}

void LetFigureStrike(D_Control* holder) {
    constexpr float Strike = 1;
    INode* figure = holder->isVisible() ? figureIn(holder) : nullptr;
    if (!figure) return;
    const auto play = [figure](int action) {
        ActionPlayer::GetInstance()->PlayAction(figure, action, 0, 0, action == Action_Stand);
    };
    play(Action_Attack);
    figure->runAction(
        engine::act::sequence({engine::act::delay(Strike), engine::act::call([=] { play(Action_Stand); })}));
}

void ShowInCell(D_Canvas& cell, u16 hero, u16 pet) {
    constexpr std::string_view Taken = "_d.png", Empty = ".png";
    auto* ground = cell.Get<D_Image>("CellImg");
    std::string file = ground->GetImageName();
    // A taken cell's name ends with ".png" as well, so the longer ending decides. "cell_d.png"
    // loses 6 characters and becomes "cell.png"; "cell.png" loses 4 and becomes "cell_d.png".
    const bool wasTaken = file.ends_with(Taken);
    if (wasTaken != bool(hero) && file.ends_with(Empty)) {
        file.resize(file.size() - (wasTaken ? Taken : Empty).size());
        ground->SetImage(file.append(hero ? Taken : Empty));
    }
    const T_HeroInfo* info = pet ? StaticDB::GetHeroInfo(pet) : nullptr;
    // A pet without an entry in the tables counts as not walking and is placed at the greater
    // height.
    const bool walks = info && info->Move_Type == 1;
    ShowHeroFigure(cell.Get("ImgHero"), hero, pet, FigureInCell, walks ? 14 : 40);
}
