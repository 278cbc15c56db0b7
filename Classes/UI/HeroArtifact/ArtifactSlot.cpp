/*
 * Fills one attribute slot of an artifact with values from the static tables and Player_Artifact,
 * and picks the large picture for a type.
 */
#include "Classes/UI/HeroArtifact/ArtifactSlot.h"

#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_TimerImage.h"

void FillArtifactSlot(D_Canvas& slot, const ArtifactData& artifact, ArtifactAttrInfo attribute) {
    const E_ArtifactType type = StaticDB::GetArtifactTypeByID(artifact.id);
    slot.Get<D_PropertyCanvas>("AttrubuteIcon")->SetPropertyTip(Hero::ConvertToHeroAttr(attribute.attribute));
    slot.Text("AttrubuteValue", "+%d%%", attribute.percent);
    slot.Text("AttrubuteNum", "%d", Player_Artifact::GetArtifactAttrInfoValue(type, attribute));
    slot.Get<D_TimerImage>("Attrubute")->setPercentage(attribute.percent);
    // Shown only if the artifact has stars and the table knows that number for its type.
    slot.Visible("StarAddtion", artifact.star && StaticDB::GetHerArtifactStarInfo(artifact.star, type));
    slot.Text("StarAddtion", "+%d", Player_Artifact::GetStarAddition(artifact, attribute));
}

const char* GetArtifactPicture(E_ArtifactType type) {
    // Types other than Artifact_Purple share the first picture.
    return type == Artifact_Purple ? "ui/res/HeroNew/artifact02.png" : "ui/res/HeroNew/artifact01.png";
}
