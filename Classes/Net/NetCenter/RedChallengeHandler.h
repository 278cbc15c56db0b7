#pragma once

void RequestRedChallengeInfo();
