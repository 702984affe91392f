#include "model/objects/hyphenation/hyphenator.h"

#include <QDir>
#include <QFile>
#include <cstdio>
#include <memory>
#include <set>

// Included after <cstdio>, which this header needs but does not include.
#include <hyphen.h>

#include "base/ascii.h"

namespace orv {

using namespace Qt::StringLiterals;

namespace {

constexpr QStringView kSystemFolder = u"/usr/share/hyphen";
constexpr QStringView kFilePrefix = u"hyph_";
// No language has longer words. In a longer text without blanks, only the beginning is hyphenated.
constexpr qsizetype kLongestWord = 200;

// Converts each letter by itself, so that all positions in the word remain the same.
QString LowerCase(QStringView word) {
  QString lower = word.toString();
  for (QChar& c : lower) c = c.toLower();
  return lower;
}

// Memory that the library allocates for words whose spelling changes at a hyphen.
class TRespellings {
 public:
  explicit TRespellings(int wordSize) : FWordSize(wordSize) {}
  TRespellings(const TRespellings&) = delete;
  TRespellings& operator=(const TRespellings&) = delete;
  ~TRespellings() {
    for (int i = 0; Texts && i < FWordSize; ++i) free(Texts[i]);
    free(Texts);
    free(Positions);
    free(Cuts);
  }

  char** Texts = nullptr;
  int* Positions = nullptr;
  int* Cuts = nullptr;

 private:
  int FWordSize;
};

// Returns the letters of a pattern without its weights and without the changed spelling behind "/".
// A dot marks the beginning or end of a word.
QByteArray LettersOf(const QByteArray& pattern) {
  QByteArray letters;
  for (const char c : pattern) {
    if (c == '/' || static_cast<uint8_t>(c) <= ' ') break;
    if (!base::IsDigit(c)) letters += c;
  }
  return letters;
}

std::unique_ptr<HyphenDict, void (*)(HyphenDict*)> Compile(QByteArray dictionary) {
  const std::unique_ptr<FILE, int (*)(FILE*)> file(
      fmemopen(dictionary.data(), static_cast<size_t>(dictionary.size()), "r"), fclose);
  return {file ? hnj_hyphen_load_file(file.get()) : nullptr, hnj_hyphen_free};
}

}  // namespace

THyphenDictionary::THyphenDictionary(const QByteArray& file)
    : FLines(file.split('\n')), FLevels(1), FIsUtf8(file.startsWith("UTF-8")) {
  for (qsizetype i = 0; i < FLines.size(); ++i) {
    const QByteArray letters = LettersOf(FLines[i]);
    if (letters == "NEXTLEVEL") FLevels.emplace_back();
    // The first line is the encoding. All other settings begin with a capital letter.
    if (i == 0 || (!letters.isEmpty() && base::IsUpper(letters[0]))) {
      FSettings.push_back(i);
    } else {
      FLevels.back().emplace_back(letters, i);
    }
  }
  for (TLevel& level : FLevels) {
    std::sort(level.begin(), level.end());
    // If several patterns have the same letters, the library uses the last one and leaks the memory
    // of the others.
    const auto isSame = [](const auto& a, const auto& b) { return a.first == b.first; };
    level.erase(level.begin(), std::unique(level.rbegin(), level.rend(), isSame).base());
  }
}

QByteArray THyphenDictionary::ExtractFor(const QByteArray& word) const {
  std::set<qsizetype> lines(FSettings.begin(), FSettings.end());
  // Also takes a longer pattern that begins with this piece, because such a pattern hides shorter
  // ones.
  const auto take = [&](const TLevel& level, const QByteArray& piece) {
    const auto entry = std::lower_bound(level.begin(), level.end(), TLevel::value_type(piece, 0));
    if (entry == level.end() || !entry->first.startsWith(piece)) return false;
    lines.insert(entry->second);
    return true;
  };
  // Each part of a compound word can begin and end anywhere, so all pieces of the word are looked
  // up.
  for (const TLevel& level : FLevels) {
    for (qsizetype start = 0; start < word.size(); ++start) {
      for (QByteArray piece : {QByteArray(), QByteArray(".")}) {
        for (qsizetype i = start; i < word.size() && take(level, piece += word[i]); ++i)
          take(level, piece + '.');
      }
    }
  }
  QByteArray extract;
  for (const qsizetype line : lines) extract += FLines[line] + '\n';
  return extract;
}

std::vector<qsizetype> THyphenDictionary::Hyphenate(QStringView word) const {
  constexpr int kSpareMarks = 5;  // the library requires this additional space
  const QString lower = LowerCase(word.left(kLongestWord));
  if (lower.isEmpty()) return {};
  const QByteArray bytes = FIsUtf8 ? lower.toUtf8() : lower.toLatin1();
  const auto patterns = Compile(ExtractFor(bytes));
  const int size = static_cast<int>(bytes.size());
  QByteArray marks(size + kSpareMarks, '0');
  TRespellings respellings(size);
  if (!patterns ||
      hnj_hyphen_hyphenate2(patterns.get(), bytes.constData(), size, marks.data(), nullptr,
                            &respellings.Texts, &respellings.Positions, &respellings.Cuts) != 0)
    return {};

  // There is one mark for each character, even if it has several bytes. An odd mark allows a hyphen
  // behind the character.
  std::vector<qsizetype> cuts;
  qsizetype mark = 0;
  for (qsizetype length = 1; length < lower.size(); ++length) {
    if (FIsUtf8 && lower[length].isLowSurrogate()) continue;
    const bool isRespelled = respellings.Texts && respellings.Texts[mark];
    if (marks[mark++] % 2 != 0 && !isRespelled) cuts.push_back(length);
  }
  return cuts;
}

THyphenator::THyphenator(const QStringList& folders) {
  for (const QString& folder : folders) {
    if (folder.isEmpty()) continue;
    const QDir directory(folder);
    for (const QString& name : directory.entryList({kFilePrefix.toString() + u"*.dic"_s}))
      FFiles += directory.filePath(name);
  }
}

QString THyphenator::FileOf(const QString& locale) const {
  const QString wanted = QString(locale).replace(u'-', u'_');
  const auto found = std::ranges::find_if(FFiles, [&](const QString& file) {
    const QString name = QFileInfo(file).completeBaseName().sliced(kFilePrefix.size());
    return name.contains(wanted, Qt::CaseInsensitive);
  });
  return wanted.isEmpty() || found == FFiles.end() ? QString() : *found;
}

const THyphenDictionary* THyphenator::FindAndLoadHyphenDictionary(const QString& locale) {
  QString file = FileOf(locale);
  if (file.isEmpty()) file = FileOf(u"en-US"_s);
  if (file.isEmpty()) return nullptr;
  if (const auto loaded = FLoaded.find(file); loaded != FLoaded.end()) return &loaded->second;
  QFile source(file);
  if (!source.open(QIODevice::ReadOnly)) return nullptr;
  return &FLoaded.try_emplace(file, source.readAll()).first->second;
}

THyphenator& GetHunspell(const QString& folder) {
  static std::map<QString, THyphenator> hyphenators;
  return hyphenators.try_emplace(folder, QStringList{folder, kSystemFolder.toString()})
      .first->second;
}

}  // namespace orv
