// The messages of trees over datasets.
#pragma once

#include "common/text/translate.h"

namespace orv {

// Formats for QString::asprintf.
inline constexpr const char* sDuplicateListID = N_("Duplicate list Key %s");
inline constexpr const char* sCanNotFindParent = N_("Can not find parent (%s=%s). Wrong database.");
// This text is only shown if there is an error in the program.
inline constexpr char sDatasetIsNotCustomClientDataSet[] =
    "DataSource Dataset is not TCustomClientDataSet";
inline constexpr char sDefaultKey[] = "1";

}  // namespace orv
