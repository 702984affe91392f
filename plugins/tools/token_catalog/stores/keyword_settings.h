// The settings file: how keywords look, their languages, and the standard keywords that are off.
#pragma once

#include <QHash>
#include <QString>
#include <memory>
#include <pugixml.hpp>
#include <span>

#include "model/document/text/keyword_languages.h"
#include "model/document/text/text_case.h"

namespace orv::keywords {

// The settings for texts without their own keyword settings.
struct TGlobalSettings {
  TzelTextFormatting Formatting;
  TzelKeyWordLanguages Languages;

  bool operator==(const TGlobalSettings&) const = default;
};

// The file is read once. A missing or unreadable file is treated as an empty one.
class TzelKeyWordUtils {
 public:
  explicit TzelKeyWordUtils(QString fileName) : FFileName(std::move(fileName)) {}

  const QString& FileName() const { return FFileName; }
  // Makes the next call read the file again.
  void ClearCache() { FXMLDoc.reset(); }
  static bool IsSettingsFile(QByteArrayView content);

  // Leaves `settings` unchanged if the file contains none.
  void LoadKeyWordSettings(TGlobalSettings& settings);
  // Returns the stored switches by ALLERGENS_ID. The dialog shows their values, but when texts are
  // highlighted, all listed keywords are off.
  QHash<qint64, bool> LoadStandardKeyWord();

  // Both functions write the file. If that fails, they throw std::system_error, and the old
  // settings stay valid.
  void SaveKeyWordSettings(const TGlobalSettings& settings);
  void SaveStandardKeyWord(std::span<const qint64> switchedOff);

 private:
  // Reads the file, unless it is cached, and returns its root element.
  pugi::xml_node OpenXML();
  pugi::xml_node ReplaceElement(const char* name);
  void Save();

  const QString FFileName;
  std::unique_ptr<pugi::xml_document> FXMLDoc;
};

}  // namespace orv::keywords
