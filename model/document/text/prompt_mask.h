// The rules for the user's input in a prompt.
#pragma once

namespace orv {

enum class TzelPromptMaskAllowedChars {
  zelPromptMCharsAll,
  zelPromptMCharsDigits,
  zelPromptMCharsAlpha
};
enum class TzelPromptCase { zelPromptCaseNo, zelPromptCaseLower, zelPromptCaseUpper };

struct TzelPromptMaskRec {
  int Length = 0;
  bool SpaceCharAllowed = false;
  TzelPromptMaskAllowedChars AllowedChars = TzelPromptMaskAllowedChars::zelPromptMCharsAll;
  TzelPromptCase ToCase = TzelPromptCase::zelPromptCaseNo;
};

}  // namespace orv
