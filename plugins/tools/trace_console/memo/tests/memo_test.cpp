#include "plugins/tools/trace_console/memo/memo.h"

#include <gtest/gtest.h>

#include <QClipboard>
#include <QScrollBar>
#include <QTest>
#include <random>

namespace orv {
namespace {

class MemoTest : public ::testing::Test {
 protected:
  MemoTest() {
    Memo.resize(400, 200);
    Memo.show();
  }

  // Sets the text. "|" marks the position of the caret.
  void Set(QString text) {
    Memo.Clear();
    QPoint caret;
    for (QString line : text.split(u'\n')) {
      if (line.contains(u'|')) caret = QPoint(line.indexOf(u'|'), Memo.Lines().Count());
      Memo.Add(line.remove(u'|'));
    }
    Memo.SetCaret(caret);
  }

  std::string Text() {
    QStringList lines;
    for (int row = 0; row < Memo.Lines().Count(); ++row) lines += Memo.Lines()[row];
    lines[Memo.Caret().y()].insert(Memo.Caret().x(), u'|');
    return lines.join(u'\n').toStdString();
  }

  void Press(const QString& keys) {
    for (const QString& name : keys.split(u' ')) {
      const QKeyCombination key = QKeySequence(name)[0];
      QKeyEvent event(QEvent::KeyPress, key.key(), key.keyboardModifiers(),
                      name.size() == 1 ? name : QString());
      QCoreApplication::sendEvent(&Memo, &event);
    }
  }

  QPoint PointOf(int column, int row) {
    return {2 + column * Memo.CellSize().width(), row * Memo.CellSize().height() + 2};
  }

  TorvLineColorMemo Memo;
};

TEST_F(MemoTest, KeysMoveAndEdit) {
  const std::array<const char*, 3> kCases[] = {
      {"a|c", "b Ж", "abЖ|c"},
      {"a|bc", "Ins x", "ax|c"},
      {"a|", "Right Right b", "ab|"},
      {"a|", "Ctrl+K y z", "az|"},
      {"|one two\n  three", "Ctrl+Right Ctrl+Right Ctrl+Right", "one two\n  |three"},
      {"one two\n  |three", "Ctrl+Left Ctrl+Left", "one |two\n  three"},
      {"a\nb|", "Down", "a\nb|"},
      {"  ab|cd", "Return", "  ab\n  |cd"},
      {"ab\n|cd", "Backspace", "abcd|"},
      {"ab|\ncd", "Del", "ab|cd"},
      {"a\n  b\n     |c", "Backspace", "a\n  b\n  |c"},
      {"name   value\nx|", "Tab", "name   value\nx      |"},
      {"x|", "Tab", "x   |"},
      {"a\nb|b\nc", "Ctrl+Y", "a\n|c"},
      {"a |b c", "Ctrl+T", "a |c"},
      {"a bb| c", "Ctrl+Backspace", "a | c"},
      {"a b|B c", "Ctrl+K Ctrl+T Ctrl+O Ctrl+U", "a Bb| c"},
      {"a|b\ncd", "Shift+Down x", "ax|d"},
      {"a|b\ncd", "Shift+Right Ctrl+C Ctrl+PgDown Ctrl+V", "ab\ncdab\n|"},
      {"a|\nb", "Ctrl+Shift+1 Down Ctrl+Q 1", "a|\nb"},
      {"a|\nb", "Ctrl+Shift+1 Ctrl+K 1 Down Ctrl+1", "a\nb|"},
  };
  for (const auto& [before, keys, after] : kCases) {
    Memo.InsertMode = true;
    Memo.InvalidateBookmarks();
    Set(before);
    Press(keys);
    EXPECT_EQ(Text(), after) << keys;
  }
}

TEST_F(MemoTest, AReadOnlyOneCopiesWholeRowsAndNeverChanges) {
  Set("zero\none\ntwo\nthree");
  Memo.ReadOnly = true;
  QTest::mousePress(Memo.viewport(), Qt::LeftButton, {}, PointOf(2, 1));
  QTest::mouseMove(Memo.viewport(), PointOf(1, 2));
  QTest::mouseRelease(Memo.viewport(), Qt::LeftButton, {}, PointOf(1, 2));
  Memo.ClipBoardCut();
  EXPECT_EQ(QGuiApplication::clipboard()->text(), "one\r\ntwo\r\n");
  const QImage shown = Memo.viewport()->grab().toImage();
  EXPECT_EQ(shown.pixelColor(PointOf(0, 1)), Memo.palette().highlight().color());
  EXPECT_EQ(shown.pixelColor(PointOf(0, 3)), Memo.palette().base().color());

  Press("x Del Ctrl+V Ctrl+Y Return");
  EXPECT_EQ(Text(), "zero\none\nt|wo\nthree");
  Memo.Add("four");
  EXPECT_EQ(Memo.GetSelText(), "");
}

TEST_F(MemoTest, OldLinesGoInBatches) {
  Memo.Lines().SetMaxLines(500);
  for (int line = 1; line <= 549; ++line) ASSERT_EQ(Memo.Add(QString::number(line)), line);
  EXPECT_EQ(Memo.Add("550"), 500);
  EXPECT_EQ(Memo.Lines()[0], "51");
}

TEST_F(MemoTest, TheViewFollowsKeysAndADragBelowIt) {
  Set(QString("line\n").repeated(99));
  const int page = Memo.VisibleCells().height();
  Press("Ctrl+PgDown Ctrl+Home");
  EXPECT_EQ(Memo.Caret().y(), 100 - page);
  Press("Ctrl+PgUp");
  QTest::mousePress(Memo.viewport(), Qt::LeftButton, {}, PointOf(0, 0));
  QTest::mouseMove(Memo.viewport(), {10, Memo.viewport()->height() + 25});
  ASSERT_TRUE(QTest::qWaitFor([&] { return Memo.VisibleCells().top() > page; }));
  QTest::mouseRelease(Memo.viewport(), Qt::LeftButton);
  EXPECT_EQ(Memo.GetSelText().count(u'\n'), Memo.VisibleCells().bottom() + 1);
}

// The scroll bars take room from the rows and columns, and so from each other.
TEST_F(MemoTest, TheScrollBarsSettleAtEverySize) {
  const QSize cell = Memo.CellSize();
  Memo.RightMargin = 10;
  Set("1\n2\n3\n4\n" + QString(20, u'5'));
  for (const int width : {12 * cell.width(), 22 * cell.width()}) {
    for (int height = 2 * cell.height(); height < 8 * cell.height(); ++height) {
      Memo.resize(width, height);
      QApplication::processEvents();
      const QRect shown = Memo.VisibleCells();
      const int columns = shown.bottom() >= 4 ? 20 : 10;
      EXPECT_EQ(Memo.horizontalScrollBar()->maximum(), std::max(columns - shown.width(), 0));
      EXPECT_EQ(Memo.verticalScrollBar()->maximum(), std::max(5 - shown.height(), 0));
    }
  }
}

TEST_F(MemoTest, NoRunOfCommandsBreaksIt) {
  std::mt19937 random(1);
  for (int round = 0; round < 20'000; ++round) {
    if (round % 100 == 0) {
      round % 300 ? Set("  one two\n\n    three\nfour") : Memo.Clear();
      Memo.CursorBeyondEOF = random() % 2;
      Memo.CursorBeyondEOL = random() % 2;
      Memo.Lines().SetMaxLines(random() % 2 * 3);
    }
    const int code = random() % 2 ? ecLeft + random() % 34 : ecInsertPara + random() % 19;
    ASSERT_NO_THROW(Memo.Command(random() % 8 ? code : 'x')) << round;
  }
}

}  // namespace
}  // namespace orv
