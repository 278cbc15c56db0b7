#pragma once
#include "Classes/Logic/Hero/Player_Artifact.h"

class D_Canvas;

// Shows one attribute of an artifact: its icon, its quality, its value, and what the stars add.
void FillArtifactSlot(D_Canvas& slot, const ArtifactData& artifact, ArtifactAttrInfo attribute);
const char* GetArtifactPicture(E_ArtifactType type);  // the large picture
