#pragma once
#include "Classes/Logic/Hero/Player_Artifact.h"

class D_Canvas;

// What one attribute of an artifact shows: its icon, how good it is, its value, and what the stars add.
void FillArtifactSlot(D_Canvas& slot, const ArtifactData& artifact, ArtifactAttrInfo attribute);
const char* GetArtifactPicture(E_ArtifactType type);  // large
