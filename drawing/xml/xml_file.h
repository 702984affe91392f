// Loads and saves XML files of settings, which people read and edit: indented, in UTF-8.
#pragma once

#include <QString>
#include <pugixml.hpp>

#include "orvdrawengr_export.h"

namespace orv {

// Returns false when the file is missing, cannot be read or is not XML.
ORVDRAWENGR_EXPORT bool LoadXmlFile(pugi::xml_document& document, const QString& fileName);

// Who may read a saved file: the usual users, or only its owner.
enum class TFileAccess { Usual, Private };
// Throws std::system_error and then leaves the old file as it was.
ORVDRAWENGR_EXPORT void SaveXmlFile(const pugi::xml_document& document, const QString& fileName,
                                    TFileAccess access = TFileAccess::Usual);

}  // namespace orv
