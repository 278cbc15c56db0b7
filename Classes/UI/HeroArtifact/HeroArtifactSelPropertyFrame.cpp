/*
 * Shows a cell for each attribute number and lets the player mark one or none. Show stores the
 * current number, _initData paints the marks through _choose, and BtnSel passes m_chosen to
 * HeroArtifactRefreshFrame::SelCallBack, where true says that the value is an attribute and not a
 * condition.
 */
#include "Classes/UI/HeroArtifact/HeroArtifactSelPropertyFrame.h"

#include "Classes/Logic/Hero/Hero.h"
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"
#include "Classes/UI/HeroArtifact/HeroArtifactRefreshFrame.h"
#include "uitoolkit/D_Canvas.h"

constexpr int LastAttribute = 6, Nothing = -1;

void HeroArtifactSelPropertyFrame::Show(int current) {
    m_chosen = current;
    AlertSimpleEmptyFrame::Show(true);
}

void HeroArtifactSelPropertyFrame::_initUI() {
    Click("#CanvasMain.BtnSel", [this] {
        HeroArtifactRefreshFrame::m_pThis->SelCallBack(m_chosen, true);
        Close(false);
    });
    Get<D_Canvas>("#CanvasMain")->ForEach("Property%d", 0, LastAttribute, [this](D_Canvas& cell, int n) {
        const Hero_Attr attribute = Hero::ConvertToHeroAttr(u8(n));
        cell.Get<D_PropertyCanvas>("CanvasBox.PropertyIconCanvas")->SetPropertyIcon(attribute);
        cell.TextId("Label", Hero::GetAttrNameId(attribute, false));
        // n is captured by value because the click comes long after the loop. A click on the
        // marked cell gives -1 and so clears the choice.
        cell.Click(
            "CanvasBox", [this, n] { _choose(n == m_chosen ? Nothing : n); }, Audio_None);
    });
}

void HeroArtifactSelPropertyFrame::_initData() {
    constexpr int Title = 2503;
    SetTitleId(Title);
    _choose(m_chosen);
}

void HeroArtifactSelPropertyFrame::_choose(int attribute) {
    m_chosen = attribute;
    Get<D_Canvas>("#CanvasMain")->ForEach("Property%d", 0, LastAttribute, [this](D_Canvas& cell, int n) {
        cell.Visible("CanvasBox.ImgSel", n == m_chosen);
    });
}
