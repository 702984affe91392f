// The languages of the keyword lists. Sets of them are stored as bits, so their order must not
// change.
#pragma once

#include <array>

#include "common/set.h"

namespace orv {

enum class TzelKeyWordLanguage {
  zelkwlUser,
  zelkwlDanish,
  zelkwlGerman,
  zelkwlGreek,
  zelkwlEnglish,
  zelkwlSpanish,
  zelkwlFinnish,
  zelkwlFrench,
  zelkwlItalian,
  zelkwlDutch,
  zelkwlPortuguese,
  zelkwlSwedish,
  zelkwlPolish,
  zelkwCzech,
  cstkwHungarian
};
using TzelKeyWordLanguages = TSet<TzelKeyWordLanguage>;

inline constexpr std::array TzelKeyWordLongLanguages{
    "User",    "Danish", "German",     "Greek",   "English", "Spanish", "Finnish",  "French",
    "Italian", "Dutch",  "Portuguese", "Swedish", "Polish",  "Czech",   "Hungarian"};
inline constexpr std::array TzelKeyWordShortLanguages{
    "User", "DA", "DE", "EL", "EN", "ES", "FI", "FR", "IT", "NL", "PT", "SV", "PL", "CS", "HU"};

}  // namespace orv
