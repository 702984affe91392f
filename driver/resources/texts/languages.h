// The languages that the driver's windows can be set to.
#pragma once

namespace thermui {

inline constexpr int kEnglish = 1;

struct Language {
  int Number;          // its name is the string 400 + Number
  const char* Locale;  // the folder of its catalogue; without one, texts are English
  int ToolLanguageId;  // the number that tool libraries get
};

inline constexpr Language kLanguages[] = {
    {1, "en_US", 1033},  {3, "sl_SI", 1060},  {4, "hr_HR", 1050},  {5, "de_DE", 1031},
    {6, "da_DK", 1033},  {7, "fr_FR", 1036},  {8, "es_ES", 1034},  {9, "it_IT", 1040},
    {10, "fi_FI", 1035}, {11, "nl_NL", 1043}, {13, "cs_CZ", 1033}, {14, "pl_PL", 1045},
    {15, "hu_HU", 1038}, {16, "ru_RU", 1049}, {18, "tr_TR", 1055}, {19, "sv_SE", 1053},
    {20, "he_IL", 1033}, {21, "sk_SK", 1033}, {22, "lt_LT", 1033}, {23, "zh_TW", 1028},
    {24, "zh_CN", 2052}, {25, "th_TH", 1054}, {26, "ko_KR", 1042}, {27, "ja_JP", 1041},
    {28, "uk_UA", 1033}, {30, "nb_NO", 1033}, {31, "pt_BR", 1033},
};

// The language with this number, or English for an unknown number.
constexpr const Language& FindLanguage(int number) {
  for (const Language& language : kLanguages)
    if (language.Number == number) return language;
  return kLanguages[0];
}

// Files and DEVMODEs store an index without the gap at number 2.
constexpr int LanguageNumberOf(int index) {
  return index > 1 ? index + 1 : index;
}
constexpr int LanguageIndexOf(int number) {
  return number > 1 ? number - 1 : number;
}

}  // namespace thermui
