#include "common/files/ini_file.h"

#include <QFile>
#include <system_error>

#include "base/number_text.h"
#include "base/safe_file.h"
#include "common/debug_messages.h"
#include "common/files/host_path.h"
#include "common/text/integer_text.h"

namespace orv {
namespace {

bool SameName(const QString& a, const QString& b) {
  return a.compare(b, Qt::CaseInsensitive) == 0;
}

QString OneLine(QString text) {
  return text.replace('\r', ' ').replace('\n', ' ');
}

// Finds the section or line with this name. Returns null when there is none.
template <typename Items>
auto FindNamed(Items& items, const QString& name) -> decltype(items.data()) {
  const auto found = std::find_if(items.begin(), items.end(),
                                  [&](const auto& each) { return SameName(each.Name, name); });
  return found == items.end() ? nullptr : &*found;
}

bool IsBlank(const QString& line) {
  return line.trimmed().isEmpty();
}

}  // namespace

TzelIniFile::TzelIniFile(const QString& fileName, std::optional<TTextEncoding> encoding)
    : FFileName(fileName), FEncoding(encoding.value_or(TTextEncoding())) {
  QFile file(fileName);
  if (!file.open(QIODevice::ReadOnly)) {
    FIsUnreadable = file.exists();
    return;
  }
  const QByteArray bytes = file.readAll();
  if (!encoding) FEncoding = DetectEncoding(bytes);
  Parse(DecodeText(bytes, FEncoding));
}

TzelIniFile::~TzelIniFile() {
  if (!FFlushOnDestroy) return;
  try {
    UpdateFile();
  } catch (const std::system_error& error) {
    if (zelDebugMsgCollector)
      zelDebugMsgCollector->DebugMsg(this, QString::fromUtf8(error.what()), error.code().value());
  }
}

void TzelIniFile::Parse(const QString& text) {
  if (text.contains('\n') && !text.contains(u"\r\n")) FLineBreak = QStringLiteral("\n");
  QStringList lines = text.split('\n');
  if (lines.last().isEmpty()) lines.removeLast();
  for (QString& line : lines) {
    if (line.endsWith('\r')) line.chop(1);
    const QString trimmed = line.trimmed();
    if (trimmed.startsWith('[') && trimmed.endsWith(']')) {
      FSections.push_back({trimmed.mid(1, trimmed.size() - 2), line, {}});
      continue;
    }
    const qsizetype equals = trimmed.startsWith(';') ? -1 : trimmed.indexOf('=');
    TLine entry{.Text = line};
    if (equals > 0) {
      entry.Name = trimmed.left(equals).trimmed();
      entry.Value = trimmed.mid(equals + 1).trimmed();
    }
    FSections.back().Lines.push_back(entry);
  }
}

void TzelIniFile::UpdateFile() {
  if (!FModified) return;
  // The existing content could not be read, and writing would destroy it.
  if (FIsUnreadable)
    throw std::system_error(EACCES, std::generic_category(), FFileName.toStdString());
  QString text;
  for (const TSection& section : FSections) {
    if (!section.Text.isNull()) text += section.Text + FLineBreak;
    for (const TLine& line : section.Lines) text += line.Text + FLineBreak;
  }
  const QByteArray bytes = EncodeText(text, FEncoding);
  base::WriteFileSafely(HostPath(FFileName), {bytes.data(), static_cast<size_t>(bytes.size())});
  FModified = false;
}

const TzelIniFile::TLine* TzelIniFile::FindLine(const QString& section, const QString& key) const {
  const TSection* const found = FindNamed(FSections, section);
  return found && !key.isEmpty() ? FindNamed(found->Lines, key) : nullptr;
}

QString TzelIniFile::ReadString(const QString& section, const QString& key,
                                const QString& defaultValue) const {
  const TLine* const line = FindLine(section, key);
  return line ? line->Value : defaultValue;
}

int32_t TzelIniFile::ReadInteger(const QString& section, const QString& key,
                                 int32_t defaultValue) const {
  return TzelUtils::ParseInt32(ReadString(section, key)).value_or(defaultValue);
}

bool TzelIniFile::ReadBool(const QString& section, const QString& key, bool defaultValue) const {
  return ReadInteger(section, key, defaultValue) != 0;
}

double TzelIniFile::ReadFloat(const QString& section, const QString& key,
                              double defaultValue) const {
  return base::ParseReal(ReadString(section, key).toStdString()).value_or(defaultValue);
}

void TzelIniFile::WriteString(const QString& section, const QString& key, const QString& value) {
  if (key.isEmpty()) return;
  const TLine entry{OneLine(key), OneLine(value), OneLine(key) + '=' + OneLine(value)};
  TSection* target = FindNamed(FSections, section);
  if (!target) {
    std::vector<TLine>& above = FSections.back().Lines;
    if (!above.empty() && !IsBlank(above.back().Text)) above.emplace_back();
    target = &FSections.emplace_back(OneLine(section), '[' + OneLine(section) + ']');
  }
  if (TLine* const line = FindNamed(target->Lines, key)) {
    *line = entry;
  } else {
    // New lines go before the blank lines that separate this section from the next.
    auto end = target->Lines.end();
    while (end != target->Lines.begin() && IsBlank(std::prev(end)->Text)) --end;
    target->Lines.insert(end, entry);
  }
  FModified = true;
}

void TzelIniFile::WriteInteger(const QString& section, const QString& key, int32_t value) {
  WriteString(section, key, QString::number(value));
}

void TzelIniFile::WriteBool(const QString& section, const QString& key, bool value) {
  WriteInteger(section, key, value);
}

void TzelIniFile::WriteFloat(const QString& section, const QString& key, double value) {
  WriteString(section, key, QString::fromStdString(base::FormatReal(value)));
}

bool TzelIniFile::SectionExists(const QString& section) const {
  return FindNamed(FSections, section);
}

bool TzelIniFile::ValueExists(const QString& section, const QString& key) const {
  return FindLine(section, key);
}

QStringList TzelIniFile::ReadSections() const {
  QStringList names;
  for (size_t i = 1; i < FSections.size(); ++i) names += FSections[i].Name;
  return names;
}

QStringList TzelIniFile::ReadSection(const QString& section) const {
  QStringList keys;
  if (const TSection* const found = FindNamed(FSections, section)) {
    for (const TLine& line : found->Lines) {
      if (!line.Name.isEmpty()) keys += line.Name;
    }
  }
  return keys;
}

QStringList TzelIniFile::ReadSectionValues(const QString& section) const {
  QStringList lines;
  if (const TSection* const found = FindNamed(FSections, section)) {
    for (const TLine& line : found->Lines) {
      if (!line.Name.isEmpty()) lines += line.Name + '=' + line.Value;
    }
  }
  return lines;
}

void TzelIniFile::DeleteKey(const QString& section, const QString& key) {
  if (!FindLine(section, key)) return;
  std::vector<TLine>& lines = FindNamed(FSections, section)->Lines;
  lines.erase(lines.begin() + (FindNamed(lines, key) - lines.data()));
  FModified = true;
}

void TzelIniFile::EraseSection(const QString& section) {
  TSection* const found = FindNamed(FSections, section);
  if (!found) return;
  if (found == FSections.data())
    found->Lines.clear();
  else
    FSections.erase(FSections.begin() + (found - FSections.data()));
  FModified = true;
}

}  // namespace orv
