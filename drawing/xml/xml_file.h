// XML files of settings, which people read and edit: indented, in UTF-8.
#pragma once

#include <QString>
#include <pugixml.hpp>

#include "orvdrawengr_export.h"

namespace orv {

// False when the file is missing, cannot be read or is no XML.
ORVDRAWENGR_EXPORT bool LoadXmlFile(pugi::xml_document& document, const QString& fileName);

// Only its owner may read a private file. Throws std::system_error; the old file then stands.
enum class TFileAccess { Usual, Private };
ORVDRAWENGR_EXPORT void SaveXmlFile(const pugi::xml_document& document, const QString& fileName,
                                    TFileAccess access = TFileAccess::Usual);

}  // namespace orv
