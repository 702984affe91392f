// A settings file: sections of "key=value" lines, read whole and held in memory.
//
// Lines that nobody changes are written back as they were found, comments and unknown ones too.
// Names of sections and keys are the same in upper and lower case.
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
  // A missing file reads as an empty one. Without an encoding the file's own is used.
  explicit TzelIniFile(const QString& fileName, std::optional<TTextEncoding> encoding = {});
  TzelIniFile(const TzelIniFile&) = delete;
  TzelIniFile& operator=(const TzelIniFile&) = delete;
  // Changes that were not written are lost unless FlushOnDestroy is set.
  ~TzelIniFile();

  const QString& FileName() const { return FFileName; }

  bool FlushOnDestroy() const { return FFlushOnDestroy; }
  void SetFlushOnDestroy(bool value) { FFlushOnDestroy = value; }

  // Writes the changes to the file. Throws std::system_error when that fails, and when the file was
  // there but could not be read; it then stands as it was.
  void UpdateFile();

  QString ReadString(const QString& section, const QString& key,
                     const QString& defaultValue = {}) const;
  int32_t ReadInteger(const QString& section, const QString& key, int32_t defaultValue) const;
  bool ReadBool(const QString& section, const QString& key, bool defaultValue) const;
  // With "." as decimal separator, whatever the user's locale.
  double ReadFloat(const QString& section, const QString& key, double defaultValue) const;

  // Line breaks in a name or value become blanks.
  void WriteString(const QString& section, const QString& key, const QString& value);
  void WriteInteger(const QString& section, const QString& key, int32_t value);
  void WriteBool(const QString& section, const QString& key, bool value);
  void WriteFloat(const QString& section, const QString& key, double value);

  bool SectionExists(const QString& section) const;
  bool ValueExists(const QString& section, const QString& key) const;
  QStringList ReadSections() const;
  QStringList ReadSection(const QString& section) const;        // its keys
  QStringList ReadSectionValues(const QString& section) const;  // its lines, as "key=value"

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
  std::vector<TSection> FSections{1};  // the first has no header: what stands above all others
  bool FIsUnreadable = false;
  bool FModified = false;
  bool FFlushOnDestroy = false;
};

}  // namespace orv
