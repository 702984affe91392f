// Finds the tags in a text, and its words. The tags, in capitals only:
//   <B> <I> <U> <COLOR="#RRGGBB"> <COLOR="name"> <UPPER> <LOWER>, each ended as in </B>, </COLOR>
// Colours nest; any other closing tag ends its formatting whatever began it.
#pragma once

#include <QString>
#include <functional>
#include <span>
#include <vector>

#include "model/document/text/text_case.h"
#include "zelobjectsdb_export.h"

namespace orv {

struct TzelLexerTag {
  QString Tag;             // from "<" to ">"
  qsizetype Offset = 0;    // of the "<" in the whole text, from 0
  qsizetype Line = 0;      // from 0; lines end at a line feed
  qsizetype Position = 0;  // position of the "<" in its line, counted from 1
  bool ClosingTag = false;
  TzelTextFormatting Before;
  TzelTextFormatting After;
};

// Receives each word. Returns whether to continue.
using TzelLexerSplitFunction = std::function<bool(QStringView word)>;

class ZELOBJECTSDB_EXPORT TzelLexer {
 public:
  // `start` is the formatting at the beginning of the text. Its styles are not removed by closing
  // tags.
  explicit TzelLexer(QString data, const TzelTextFormatting& start = {});

  const QString& Data() const { return FData; }

  // Collects the tags, and skips text that only looks like one.
  void ParseAll();
  std::span<const TzelLexerTag> LexerTags() const { return FTags; }
  bool HasTags() const { return !FTags.empty(); }

  // Returns the text without anything between "<" and ">", even if it is not a tag.
  static QString RemoveTags(QStringView text);

  // Splits the text for finding keywords. The words do not include the spaces and punctuation marks
  // between them.
  void SplitIntoWords(const TzelLexerSplitFunction& take);
  // Can only be called within the function that SplitIntoWords calls. Encloses the current word in
  // the tags of the formatting.
  void ApplyFormattingToCurrentWord(const TzelTextFormatting& formatting);

  // Splits the text for breaking lines. Each word includes the space or punctuation mark behind it,
  // and refers to `text`. The text is only read as far as `take` requires.
  static void SplitIntoWords2(QStringView text, const TzelLexerSplitFunction& take);

 private:
  QString FData;
  TzelTextFormatting FStart;
  std::vector<TzelLexerTag> FTags;
  QString FCurrentWord;
};

}  // namespace orv
