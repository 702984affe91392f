// A settings file with sections of "key=value" lines, which is read completely and kept in memory.
//
// Unchanged lines are written back as they were, including comments and unknown lines. Names of
// sections and keys are case-insensitive.
#pragma once

#include <QString>
#include <QStringList>
#include <cstdint>
#include <optional>
#include <vector>

#include "common/files/text_encoding.h"
#include "zelcommon_export.h"

namespace orv {

class ZELCOMMON_EXPORT TzelIniFile {
 public:
  // A missing file is treated like an empty one. If no encoding is given, the one of the file is
  // used.
  explicit TzelIniFile(const QString& fileName, std::optional<TTextEncoding> encoding = {});
  TzelIniFile(const TzelIniFile&) = delete;
  TzelIniFile& operator=(const TzelIniFile&) = delete;
  // Changes that were not written are lost unless FlushOnDestroy is set.
  ~TzelIniFile();

  const QString& FileName() const { return FFileName; }

  bool FlushOnDestroy() const { return FFlushOnDestroy; }
  void SetFlushOnDestroy(bool value) { FFlushOnDestroy = value; }

  // Writes the changes to the file. Throws std::system_error if that fails, or if the file exists
  // but could not be read. The file remains unchanged in these cases.
  void UpdateFile();

  QString ReadString(const QString& section, const QString& key,
                     const QString& defaultValue = {}) const;
  int32_t ReadInteger(const QString& section, const QString& key, int32_t defaultValue) const;
  bool ReadBool(const QString& section, const QString& key, bool defaultValue) const;
  // Reads a number with "." as the decimal separator, independent of the user's locale.
  double ReadFloat(const QString& section, const QString& key, double defaultValue) const;

  // Line breaks in a name or value become blanks.
  void WriteString(const QString& section, const QString& key, const QString& value);
  void WriteInteger(const QString& section, const QString& key, int32_t value);
  void WriteBool(const QString& section, const QString& key, bool value);
  void WriteFloat(const QString& section, const QString& key, double value);

  bool SectionExists(const QString& section) const;
  bool ValueExists(const QString& section, const QString& key) const;
  QStringList ReadSections() const;
  QStringList ReadSection(const QString& section) const;  // returns the keys
  // Returns lines in the form "key=value".
  QStringList ReadSectionValues(const QString& section) const;

  void DeleteKey(const QString& section, const QString& key);
  void EraseSection(const QString& section);

 private:
  struct TLine {
    QString Name;  // the key; empty for a comment, a blank or an unknown line
    QString Value;
    QString Text;
  };
  struct TSection {
    QString Name;
    QString Text;
    std::vector<TLine> Lines;
  };

  void Parse(const QString& text);
  const TLine* FindLine(const QString& section, const QString& key) const;

  QString FFileName;
  TTextEncoding FEncoding;
  QString FLineBreak = QStringLiteral("\r\n");
  // The first section has no header, and contains the lines before all others.
  std::vector<TSection> FSections{1};
  bool FIsUnreadable = false;
  bool FModified = false;
  bool FFlushOnDestroy = false;
};

}  // namespace orv
