// What trees over datasets say.
#pragma once

#include "common/text/translate.h"

namespace orv {

// In the form that QString::asprintf takes.
inline constexpr const char* sDuplicateListID = N_("Duplicate list Key %s");
inline constexpr const char* sCanNotFindParent = N_("Can not find parent (%s=%s). Wrong database.");
// Only a mistake in the code leads to this.
inline constexpr char sDatasetIsNotCustomClientDataSet[] =
    "DataSource Dataset is not TCustomClientDataSet";
inline constexpr char sDefaultKey[] = "1";

}  // namespace orv
