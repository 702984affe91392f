#include "common/files/ql_bin_stream.h"

#include <gtest/gtest.h>

#include <random>

namespace orv {
namespace {

using enum TqlsCopyFromBehavior;
using enum TQLBinStream::TSeekOrigin;

qint64 Write(TQLBinStream& stream, const QByteArray& bytes) {
  return stream.Write(bytes.constData(), bytes.size());
}

QByteArray Read(TQLBinStream& stream, qint64 count) {
  QByteArray bytes(count, '\0');
  bytes.truncate(stream.Read(bytes.data(), count));
  return bytes;
}

TEST(QLBinStream, DoublesEscapesAndJoinsThemAgain) {
  TQLBinStream stream;
  EXPECT_EQ(Write(stream,
                  "A\x1B"
                  "B"),
            3);
  EXPECT_EQ(stream.Memory(),
            "A\x1B\x1B"
            "B");
  EXPECT_EQ(stream.Position(), 4);

  stream.Seek(0, Beginning);
  EXPECT_EQ(Read(stream, 2), "A\x1B");
  EXPECT_EQ(stream.Position(), 3);  // a pair is read whole
  EXPECT_EQ(Read(stream, 9), "B");
  EXPECT_EQ(Read(stream, 9), "");

  stream.Clear();
  stream.SetCopyFromBehavior(qlsSourceHasDoubleESC);
  EXPECT_EQ(Write(stream,
                  "\x1B\x1B\x1B\x1B\x1B"
                  "A"),
            6);
  EXPECT_EQ(stream.Memory(),
            "\x1B\x1B\x1B"
            "A");
}

TEST(QLBinStream, GivesBackWhateverWasWritten) {
  std::mt19937 random(1);
  for (int round = 0; round < 300; ++round) {
    TQLBinStream stream;
    stream.SetNoEscaping(round % 3 == 0);
    QByteArray written;
    for (int i = 0; i < 5; ++i) {
      QByteArray bytes(random() % 40, 'x');
      for (char& byte : bytes) byte = random() % 2 ? '\x1B' : 'a';
      EXPECT_EQ(Write(stream, bytes), bytes.size());
      written += bytes;
    }
    stream.Seek(0, Beginning);
    QByteArray read;
    for (QByteArray part; !(part = Read(stream, 1 + random() % 7)).isEmpty();) read += part;
    EXPECT_EQ(read, written);
  }
}

TEST(QLBinStream, WritesInTheMiddle) {
  for (const bool noEscaping : {false, true}) {
    TQLBinStream stream;
    stream.SetNoEscaping(noEscaping);
    Write(stream, "0123456789");
    stream.Seek(2, Beginning);
    Write(stream, "ab");
    EXPECT_EQ(stream.Memory(), noEscaping ? "01ab456789" : "01ab");
    stream.Seek(1, End);
    stream.WriteRaw("\x1B", 1);
    EXPECT_EQ(stream.Memory().right(2), QByteArray("\0\x1B", 2));
  }
}

TEST(QLBinStream, NeverReachesBeforeItsBytes) {
  TQLBinStream stream;
  Write(stream, "abc");
  EXPECT_EQ(stream.Seek(-5, Current), -2);
  EXPECT_EQ(Read(stream, 5), "");
  EXPECT_EQ(Write(stream, "x"), 0);
  EXPECT_EQ(stream.WriteRaw("x", 1), 0);
  EXPECT_EQ(stream.Memory(), "abc");
}

}  // namespace
}  // namespace orv
