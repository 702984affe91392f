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
  qsizetype Position = 0;  // of the "<" in its line, from 1
  bool ClosingTag = false;
  TzelTextFormatting Before;
  TzelTextFormatting After;
};

// Receives each word, and returns whether to go on.
using TzelLexerSplitFunction = std::function<bool(QStringView word)>;

class ZELOBJECTSDB_EXPORT TzelLexer {
 public:
  // `start` is the formatting at the beginning of the text. No closing tag takes its styles away.
  explicit TzelLexer(QString data, const TzelTextFormatting& start = {});

  const QString& Data() const { return FData; }

  // Collects the tags, and skips text that only looks like one.
  void ParseAll();
  std::span<const TzelLexerTag> LexerTags() const { return FTags; }
  bool HasTags() const { return !FTags.empty(); }

  // The text without anything between "<" and ">", be it a tag or not.
  static QString RemoveTags(QStringView text);

  // For finding keywords: the words without the spaces and the punctuation between them.
  void SplitIntoWords(const TzelLexerSplitFunction& take);
  // To be called by the function that SplitIntoWords calls: puts the word that it was given into
  // the tags of the formatting.
  void ApplyFormattingToCurrentWord(const TzelTextFormatting& formatting);

  // For breaking lines: each word with the space or the mark that ends it. The words are views of
  // `text`, which is read no further than the last one that is taken.
  static void SplitIntoWords2(QStringView text, const TzelLexerSplitFunction& take);

 private:
  QString FData;
  TzelTextFormatting FStart;
  std::vector<TzelLexerTag> FTags;
  QString FCurrentWord;
};

}  // namespace orv
