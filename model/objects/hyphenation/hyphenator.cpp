#include "model/objects/hyphenation/hyphenator.h"

#include <QDir>
#include <QFile>
#include <cstdio>

// After <cstdio>, which it takes for granted.
#include <hyphen.h>

namespace orv {

using namespace Qt::StringLiterals;

namespace {

constexpr QStringView kSystemFolder = u"/usr/share/hyphen";
constexpr QStringView kFilePrefix = u"hyph_";
// No language has longer words. Of an endless one only the beginning is divided.
constexpr qsizetype kLongestWord = 200;

// Letter by letter, so that the positions stay.
QString LowerCase(QStringView word) {
  QString lower = word.toString();
  for (QChar& c : lower) c = c.toLower();
  return lower;
}

// What the library allocates for words whose spelling changes where they are divided.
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

}  // namespace

std::unique_ptr<THyphenDictionary> THyphenDictionary::Load(const QString& fileName) {
  TPatterns patterns(hnj_hyphen_load(QFile::encodeName(fileName).constData()), hnj_hyphen_free);
  return std::unique_ptr<THyphenDictionary>(patterns ? new THyphenDictionary(std::move(patterns))
                                                     : nullptr);
}

std::vector<qsizetype> THyphenDictionary::Hyphenate(QStringView word) const {
  constexpr int kSpareMarks = 5;  // that the library asks for
  const QString lower = LowerCase(word.left(kLongestWord));
  if (lower.isEmpty()) return {};
  const QByteArray bytes = FPatterns->utf8 ? lower.toUtf8() : lower.toLatin1();
  const int size = static_cast<int>(bytes.size());
  QByteArray marks(size + kSpareMarks, '0');
  TRespellings respellings(size);
  if (hnj_hyphen_hyphenate2(FPatterns.get(), bytes.constData(), size, marks.data(), nullptr,
                            &respellings.Texts, &respellings.Positions, &respellings.Cuts) != 0)
    return {};

  // There is a mark for each character, whatever its bytes are. An odd one allows a cut behind it.
  std::vector<qsizetype> cuts;
  qsizetype mark = 0;
  for (qsizetype length = 1; length < lower.size(); ++length) {
    if (FPatterns->utf8 && lower[length].isLowSurrogate()) continue;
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
  const auto [entry, isNew] = FLoaded.try_emplace(file);
  if (isNew) entry->second = THyphenDictionary::Load(file);
  return entry->second.get();
}

THyphenator& GetHunspell(const QString& folder) {
  static std::map<QString, THyphenator> hyphenators;
  return hyphenators.try_emplace(folder, QStringList{folder, kSystemFolder.toString()})
      .first->second;
}

}  // namespace orv
