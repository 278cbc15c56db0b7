#pragma once

// Asks the player before he pays for a recruitment notice.
void AskForRecruitment(int cost);
