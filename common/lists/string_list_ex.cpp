#include "common/lists/string_list_ex.h"

#include <stdexcept>

#include "base/safe_file.h"
#include "common/errors.h"
#include "common/files/host_path.h"
#include "common/files/text_encoding.h"

using namespace Qt::StringLiterals;

namespace orv {
namespace {

template <typename Items>
auto& CheckedAt(Items& items, qsizetype index) {
  if (index < 0 || index >= static_cast<qsizetype>(items.size()))
    throw std::out_of_range("List index out of bounds (" + std::to_string(index) + ")");
  return items[index];
}

QString NameOf(const QString& line) {
  return line.left(std::max<qsizetype>(line.indexOf('='), 0));
}

QString Quoted(const QString& text, QChar delimiter) {
  const bool isPlain = !text.isEmpty() && std::none_of(text.begin(), text.end(), [&](QChar each) {
    return each <= u' ' || each == u'"' || each == delimiter;
  });
  return isPlain ? text : u'"' + QString(text).replace(u"\""_s, u"\"\""_s) + u'"';
}

// Returns the next quoted text. Like TakeWord, it moves `at` behind the text.
QString TakeQuoted(const QString& text, qsizetype& at) {
  QString word;
  for (++at; at < text.size(); ++at) {
    if (text[at] == u'"' && (++at == text.size() || text[at] != u'"')) break;
    word += text[at];
  }
  return word;
}

QString TakeWord(const QString& text, qsizetype& at, QChar delimiter) {
  const qsizetype start = at;
  while (at < text.size() && text[at] > u' ' && text[at] != delimiter) ++at;
  return text.mid(start, at - start);
}

}  // namespace

const TStringListEx::TItem& TStringListEx::At(qsizetype index) const {
  return CheckedAt(FItems, index);
}

TStringListEx::TItem& TStringListEx::At(qsizetype index) {
  return CheckedAt(FItems, index);
}

void TStringListEx::SetString(qsizetype index, const QString& text) {
  if (!FSorted) {
    At(index).Text = text;
    return;
  }
  void* const object = At(index).Object;
  Delete(index);
  Add(text, object);
}

QStringList TStringListEx::Strings() const {
  QStringList texts;
  texts.reserve(Count());
  for (const TItem& item : FItems) texts += item.Text;
  return texts;
}

qsizetype TStringListEx::Add(const QString& text, void* object) {
  qsizetype index = Count();
  if (FSorted && Find(text, index) && FDuplicates != TDuplicates::dupAccept) {
    if (FDuplicates == TDuplicates::dupError)
      throw Ezel(u"String list does not allow duplicates"_s);
    return index;
  }
  FItems.insert(FItems.begin() + index, {text, object});
  return index;
}

void TStringListEx::AddStrings(const QStringList& texts) {
  for (const QString& text : texts) Add(text);
}

void TStringListEx::Insert(qsizetype index, const QString& text, void* object) {
  if (FSorted) throw Ezel(u"Operation not allowed on sorted list"_s);
  if (index != Count()) At(index);
  FItems.insert(FItems.begin() + index, {text, object});
}

void TStringListEx::Delete(qsizetype index) {
  At(index);
  FItems.erase(FItems.begin() + index);
}

void TStringListEx::Exchange(qsizetype index1, qsizetype index2) {
  std::swap(At(index1), At(index2));
}

void TStringListEx::SetSorted(bool value) {
  if (value && !FSorted) Sort();
  FSorted = value;
}

void TStringListEx::Sort() {
  std::stable_sort(FItems.begin(), FItems.end(),
                   [](const TItem& a, const TItem& b) { return a.Text < b.Text; });
}

bool TStringListEx::Find(const QString& text, qsizetype& index) const {
  const auto found =
      std::lower_bound(FItems.begin(), FItems.end(), text,
                       [](const TItem& item, const QString& wanted) { return item.Text < wanted; });
  index = found - FItems.begin();
  return found != FItems.end() && found->Text == text;
}

qsizetype TStringListEx::IndexOf(const QString& text) const {
  if (!FSorted) return IndexOfNoCase(text);
  qsizetype index = 0;
  return Find(text, index) ? index : -1;
}

qsizetype TStringListEx::IndexOfNoCase(const QString& text) const {
  // A binary search is impossible, because the list is sorted with regard to case and this search
  // ignores it.
  const auto found = std::find_if(FItems.begin(), FItems.end(), [&](const TItem& item) {
    return item.Text.compare(text, Qt::CaseInsensitive) == 0;
  });
  return found == FItems.end() ? -1 : found - FItems.begin();
}

qsizetype TStringListEx::IndexOfName(const QString& name) const {
  const auto found = std::find_if(FItems.begin(), FItems.end(), [&](const TItem& item) {
    return item.Text.contains('=') && NameOf(item.Text).compare(name, Qt::CaseInsensitive) == 0;
  });
  return found == FItems.end() ? -1 : found - FItems.begin();
}

QString TStringListEx::Name(qsizetype index) const {
  return NameOf(At(index).Text);
}

QString TStringListEx::Value(const QString& name) const {
  const qsizetype index = IndexOfName(name);
  return index < 0 ? QString() : At(index).Text.section('=', 1);
}

void TStringListEx::SetValue(const QString& name, const QString& value) {
  const qsizetype index = IndexOfName(name);
  const QString line = name + '=' + value;
  if (value.isEmpty()) {
    if (index >= 0) Delete(index);
  } else if (index >= 0) {
    SetString(index, line);
  } else {
    Add(line);
  }
}

void TStringListEx::Merge(const TStringListEx& source) {
  for (const QString& line : source.Strings()) {
    const qsizetype index = line.contains('=') ? IndexOfName(NameOf(line)) : -1;
    if (index >= 0)
      SetString(index, line);
    else
      Add(line);
  }
}

QString TStringListEx::Text() const {
  QString text;
  for (const TItem& item : FItems) text += item.Text + u"\r\n"_s;
  return text;
}

void TStringListEx::SetText(const QString& text) {
  QString lines = text;
  lines.replace(u"\r\n"_s, u"\n"_s).replace('\r', '\n');
  if (lines.endsWith('\n')) lines.chop(1);
  Clear();
  if (!text.isEmpty()) AddStrings(lines.split('\n'));
}

QString TStringListEx::DelimitedText(QChar delimiter) const {
  QStringList texts = Strings();
  for (QString& text : texts) text = Quoted(text, delimiter);
  return texts.join(delimiter);
}

void TStringListEx::SetDelimitedText(const QString& text, QChar delimiter) {
  Clear();
  qsizetype at = 0;
  const auto skipBlanks = [&] {
    while (at < text.size() && text[at] <= u' ') ++at;
  };
  for (skipBlanks(); at < text.size(); skipBlanks()) {
    Add(text[at] == u'"' ? TakeQuoted(text, at) : TakeWord(text, at, delimiter));
    // A blank is enough to separate two entries.
    skipBlanks();
    if (at == text.size() || text[at] != delimiter) continue;
    ++at;
    skipBlanks();
    if (at == text.size()) Add({});
  }
}

void TStringListEx::LoadFromStream(QIODevice& stream) {
  const QByteArray bytes = stream.readAll();
  SetText(DecodeText(bytes, DetectEncoding(bytes)));
}

void TStringListEx::SaveToStream(QIODevice& stream) const {
  const QByteArray bytes = EncodeText(Text(), {});
  if (stream.write(bytes) != bytes.size()) throw Ezel(stream.errorString());
}

void TStringListEx::LoadFromFile(const QString& fileName) {
  const auto bytes = QByteArray::fromStdString(base::ReadWholeFile(HostPath(fileName)));
  SetText(DecodeText(bytes, DetectEncoding(bytes)));
}

void TStringListEx::SaveToFile(const QString& fileName) const {
  base::WriteFileSafely(HostPath(fileName), EncodeText(Text(), {}).toStdString());
}

}  // namespace orv
