/*
 * Turns a text sheet of notes into samples and writes them as an MP3. For every note of a line,
 * pitch finds the frequency and sound adds its wave to one shared buffer that grows as needed, so
 * lines that start together also play together. Echo and a common loudness come last, over the
 * whole buffer. writeMp3 puts the finished samples into a temporary WAV file and has the lame
 * program encode it.
 */
#include "Sound.h"

#include "Sources.h"

#include <algorithm>
#include <cmath>
#include <complex>
#include <cstdio>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

extern char** environ;

namespace world
{

namespace
{
constexpr int RATE = 32000;

struct Voice {
    std::vector<double> overtones; // strength of each multiple of the pitch
    double attack, decay, hold;    // seconds to full strength, seconds to half of it, share that stays while the note lasts
    double volume;
};

const std::map<std::string, Voice, std::less<>> VOICES = {
    {"harp", {{1, .45, .2, .12, .05}, .004, .35, 0, .30}},
    {"flute", {{1, .18, .08, .02}, .07, 3, .8, .20}},
    {"strings", {{1, .5, .33, .22, .15, .08}, .25, 5, .9, .11}},
    {"bell", {{1, 0, .5, 0, .32, .2}, .002, .6, 0, .17}},
    {"bass", {{1, .6, .25, .1}, .01, .7, .3, .34}},
    {"drum", {{}, .001, .09, 0, .5}},
};

// The frequency in Hz of "C4", "F#3" or "Bb5".
double pitch(std::string_view note)
{
    // Semitones above C, since octave numbers change at C. "Bb5" gives 11 - 1 = 10, then 440 *
    // 2^(1/12 + 1), about 932 Hz.
    static constexpr int STEPS[] = {9, 11, 0, 2, 4, 5, 7}; // A to G
    if (note.empty() || note[0] < 'A' || note[0] > 'G') throw std::runtime_error("unknown note \"" + std::string(note) + "\"");
    int step = STEPS[note[0] - 'A'];
    size_t at = 1;
    if (note.size() > at && note[at] == '#') ++step, ++at;
    if (note.size() > at && note[at] == 'b') --step, ++at;
    if (note.size() != at + 1 || note[at] < '0' || note[at] > '8') throw std::runtime_error("unknown note \"" + std::string(note) + "\"");
    return 440 * std::pow(2, (step - 9) / 12. + (note[at] - '4'));
}

void sound(std::vector<float>& to, const Voice& v, double frequency, double start, double length)
{
    // A voice that holds fades out within a quarter second after the note. One that doesn't rings
    // on for five half-lives, by when its decay alone has brought it to 1/32 or less.
    const double tail = v.hold > 0 ? .25 : v.decay * 5, total = length + tail;
    const size_t first = size_t(start * RATE), count = size_t(total * RATE);
    if (to.size() < first + count) to.resize(first + count);
    uint32_t noise = 1234567 + uint32_t(first);
    double thump = 0;
    struct Tone {
        double strength;
        std::complex<double> now, turn; // a point on a circle that turns once a period: no sine to compute for each sample
    };
    std::vector<Tone> tones;
    for (size_t n = 0; n < v.overtones.size(); ++n) {
        const double f = frequency * double(n + 1);
        // Overtones at or above half the sample rate, 16000 Hz here, are left out: they would come
        // back as false lower tones.
        if (v.overtones[n] > 0 && f < RATE / 2.) tones.push_back({v.overtones[n], 1, std::polar(1., 2 * M_PI * f / RATE)});
    }
    for (size_t i = 0; i < count; ++i) {
        const double t = double(i) / RATE;
        double strength = std::min(1., t / v.attack) * (v.hold + (1 - v.hold) * std::exp2(-t / v.decay));
        if (t > length && v.hold > 0) strength *= std::max(0., 1 - (t - length) / tail);
        double wave = 0;
        if (v.overtones.empty()) { // a drum: a falling tone and a short noise
            // Adding up the phase lets the pitch fall without jumps, from 1.5 times the frequency
            // towards half of it.
            thump += 2 * M_PI * (frequency * .5 + frequency * std::exp(-t * 30)) / RATE;
            noise = noise * 1664525 + 1013904223;
            wave = std::sin(thump) + (double(noise >> 8) / (1 << 24) - .5) * std::exp(-t * 60);
        }
        for (Tone& tone : tones) {
            tone.now *= tone.turn;
            wave += tone.strength * tone.now.imag();
        }
        to[first + i] += float(wave * strength * v.volume);
    }
}
}

std::vector<float> played(std::string_view sheet)
{
    // Seconds a beat: 120 beats a minute until a tempo line says otherwise. A tempo holds for the
    // lines below it.
    double beat = .5;
    std::vector<float> all;
    double end = 0;
    for (const auto& line : split(sheet, "\n")) {
        if (line.empty() || line[0] == '#') continue;
        const auto colon = line.find(':');
        const std::string_view name = trimmed(std::string_view(line).substr(0, colon)), rest = std::string_view(line).substr(colon + 1);
        if (name == "tempo") {
            beat = 60 / std::stod(std::string(rest));
            continue;
        }
        // "flute x2: C4 E4/2 G4+C5/4 -" plays the line twice. The number after a slash is the length in half beats; "-" is a rest.
        const auto words = split(name, " ");
        const auto voice = VOICES.find(words[0]);
        if (voice == VOICES.end()) throw std::runtime_error("unknown instrument \"" + words[0] + "\"");
        const int times = words.size() > 1 ? std::stoi(words[1].substr(1)) : 1;
        double at = 0;
        for (int n = 0; n < times; ++n) {
            for (const auto& note : split(rest, " ")) {
                if (note.empty() || note == "|") continue;
                const size_t bar = note.find('/');
                // At 120 beats a minute "C4" takes .25 s and "C4/4" takes 1 s.
                const double length = beat / 2 * (bar == note.npos ? 1 : std::stod(note.substr(bar + 1)));
                if (note[0] != '-') {
                    // All pitches of a chord such as "G4+C5" get the same start. They are given
                    // .96 of the slot, so a held voice begins to fade before the next note.
                    for (const auto& one : split(std::string_view(note).substr(0, bar), "+"))
                        sound(all, voice->second, pitch(one), at, length * .96);
                }
                at += length;
            }
        }
        end = std::max(end, at);
    }
    // A little echo, and the same loudness for every piece.
    all.resize(size_t((end + 1.5) * RATE));
    for (const auto& [delay, share] : {std::pair{.11, .22f}, {.17, .16f}, {.29, .1f}}) {
        const size_t by = size_t(delay * RATE);
        // Runs backwards so that all[i - by] doesn't hold this delay's own echo yet; forwards,
        // each echo would be echoed again. The next delay does work on the result of this one.
        for (size_t i = all.size(); i-- > by;) all[i] += all[i - by] * share;
    }
    // Starting above 0 keeps a silent sheet from a division by zero.
    float loudest = .01f;
    for (const float s : all) loudest = std::max(loudest, std::abs(s));
    for (float& s : all) s *= .8f / loudest;
    return all;
}

void writeMp3(const std::vector<float>& sound, const std::string& file)
{
    const std::string wave = file + ".wav";
    FILE* out = fopen(wave.c_str(), "wb");
    if (!out) throw std::runtime_error("cannot write " + wave);
    const auto number = [&](uint32_t n, size_t bytes) { fwrite(&n, bytes, 1, out); };
    const uint32_t size = uint32_t(sound.size() * 2);
    fputs("RIFF", out), number(36 + size, 4), fputs("WAVEfmt ", out), number(16, 4);
    number(1, 2), number(1, 2), number(RATE, 4), number(RATE * 2, 4), number(2, 2), number(16, 2); // PCM, one channel, 16 bits
    fputs("data", out), number(size, 4);
    // Samples must lie within -1 to 1 to fit 16 bits; played leaves them within .8.
    for (const float s : sound) number(uint16_t(int16_t(s * 32767)), 2);
    fclose(out);
    const char* const words[] = {"lame", "--quiet", "-V", "6", wave.c_str(), file.c_str(), nullptr};
    pid_t child = 0;
    // Stays -1 when lame can't be started, so that this too ends in the error below.
    int status = -1;
    if (posix_spawnp(&child, "lame", nullptr, nullptr, const_cast<char* const*>(words), environ) == 0) waitpid(child, &status, 0);
    // Comes before the check, so that a failed encoding leaves no WAV file behind.
    unlink(wave.c_str());
    if (status != 0) throw std::runtime_error("lame did not write " + file);
}

}
