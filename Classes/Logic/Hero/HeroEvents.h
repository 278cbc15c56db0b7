// What happens to heroes, their pets and what makes them grow.
#pragma once
#include "Classes/Logic/Game/CmdMgr.h"

enum E_MianRefreshType : int;
union MSG_RESP_DIVINITY_OPERATE;
struct T_HeroInfo;

inline constexpr NC::Event<> HeroRequestSent{3007};
inline constexpr NC::Event<float> HeroTimesChanged{4221};
inline constexpr NC::Event<> HeroManualChanged{4259};
inline constexpr NC::Event<int> HeroChipsChanged{4295};
inline constexpr NC::Event<> HeroListChanged{4298};
inline constexpr NC::Event<bool> HeroChanged{4299};
inline constexpr NC::Event<> HeroAnswered{4300};  // the server has answered a request about a hero, even if it refused
inline constexpr NC::Event<E_MianRefreshType> HeroPageWanted{4301};
inline constexpr NC::Event<u16, u8> HeroTrainingRewarded{4302};
inline constexpr NC::Event<std::string> HeroPictureWanted{4303};
inline constexpr NC::Event<const T_HeroInfo*> HeroInfoWanted{4304};
inline constexpr NC::Event<u16> HeroEffectTold{4305};  // carries a HeroEffect
inline constexpr NC::Event<MSG_RESP_DIVINITY_OPERATE*> DivinityAnswered{4306};
inline constexpr NC::Event<> PetAlbumChanged{4375};
inline constexpr NC::Event<> PetTalentAnswered{4376};
inline constexpr NC::Event<> HeroPoolsChanged{4383};
inline constexpr NC::Event<> HeroPoolDrawn{4384};
inline constexpr NC::Event<> HeroPoolRewarded{4385};
inline constexpr NC::Event<> EvolutionAnswered{4391};
inline constexpr NC::Event<bool> PetContractChanged{4392};
