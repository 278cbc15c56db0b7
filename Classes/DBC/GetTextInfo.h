#pragma once

// The text in the player's language; empty, never null, when there is none. The pointer stays valid for ever.
const char* GetTextInfo(unsigned int id);
