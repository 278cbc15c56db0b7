// Artifacts: their levels, stars and attributes. New attributes are drawn first and accepted afterwards.
#pragma once
#include "Classes/Logic/Hero/Player_Artifact.h"
#include "Classes/Net/Record.h"

// An upgrade names its price: the cards and hero chips go out as separate numbers, whereas the
// other requests carry a single number.
void RequestArtifactUpGrade(int artifact, int cards, int heroesForChips);  // the last two: what it costs
void RequestArtifactStarUp(int artifact);
void RequestArtifactRefresh(int artifact);
// Takes a type and no artifact. The artifact that gets the drawn attributes is named only by
// RequestArtifactFormal.
void RequestArtifactPrefresh(int type);  // type: from 1
void RequestArtifactFormal(int artifact);

// 62 entries of 16 bytes fill the record to its end: 24 + 62 * 16 = 1016.
union MSG_RESP_ARTIFACT_INFO {
    RECORD(1016, 4220);
    AT(4, i16 count);
    AT(8, i64 owner);
    LIST(24, ArtifactData, 62, artifacts, count);
};

union MSG_RESP_ARTIFACT_PRE_INFO {
    RECORD(52, 4232);
    AT(8, i64 owner);
    AT(16, u8 count);
    LIST(24, ArtifactPrefreshData, 2, drawn, count);
};

union MSG_UPDATE_ARTIFACT_INFO {
    RECORD(24, 4225);
    AT(4, u8 change);
    AT(8, ArtifactData artifact);
};

// The draw is reported under its type. An attribute takes 2 bytes, so five of them reach from 8 to
// 18.
union MSG_RESP_ARTIFACT_PREFRESH {
    RECORD(18, 4229);
    AT(4, u8 result, type, filler, count);
    LIST(8, ArtifactAttrInfo, 5, attributes, count);
};

// Here the count lies at 11, right before the list, not at 7 as in the answer to the draw.
union MSG_RESP_ARTIFACT_FORMAL_TURN {
    RECORD(22, 4231);
    AT(4, u16 artifact);
    AT(11, u8 count);
    LIST(12, ArtifactAttrInfo, 5, attributes, count);
};

union MSG_REQUEST_ARTIFACTUPGRADE {
    RECORD(20, 4221);
    AT(8, i32 artifact, cards, heroesForChips);
};

union MSG_REQUEST_ARTIFACTSTARUP {
    RECORD(12, 4226);
    AT(8, i32 artifact);
};

union MSG_REQUEST_ARTIFACTREFRESH {
    RECORD(12, 4223);
    AT(8, i32 artifact);
};

union MSG_REQUEST_ARTIFACTPREFRESH {
    RECORD(9, 4228);
    AT(8, u8 type);
};

union MSG_REQUEST_ARTIFACTFORMAL {
    RECORD(12, 4230);
    AT(8, i32 artifact);
};
