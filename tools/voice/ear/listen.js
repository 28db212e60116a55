// Writes down what it hears in recordings, and prints those that were written otherwise: node listen.js FILE.ogg ...
import { execFileSync } from 'node:child_process';
import { fileURLToPath } from 'node:url';
import ort from 'onnxruntime-node';
import pieces from 'llama-tokenizer-js';

const here = fileURLToPath(new URL('.', import.meta.url));
const rate = 16000;
const [layers, heads, size] = [6, 8, 36];
const [start, end] = [1, 2];
const quickest = 6.5; // pieces of words a second

// A word alone is guessed badly. Behind this it is understood: "Find the word."
const lead = `${here}../../../content/sounds/voice/Teller/4640d165.ogg`;

const [encoder, decoder] = await Promise.all(['encoder_model', 'decoder_model_merged'].map(name =>
    ort.InferenceSession.create(`${here}package/dist/model/tiny/quantized/${name}.onnx`, { intraOpNumThreads: 1, logSeverityLevel: 3 })));

/**
 * Only letters and digits are compared: "Mind the tub." and "mind the tub" are both "mindthetub".
 */
const even = text => text.toLowerCase().replace(/[^a-z0-9]/g, '');
/**
 * Throws if the tool fails, which ends the whole run. Sound takes 64000 bytes a second here, so
 * Node's usual limit of 1 MiB would be full after 16 s.
 */
const run = (tool, ...options) => execFileSync(tool, ['-v', 'error', ...options], { maxBuffer: 1 << 28 });

for (const file of process.argv.slice(2)) {
    // The title is the text that the studio wrote into the file. In CSV, ffprobe puts quotes
    // around a text with a comma, and they must go.
    const text = run('ffprobe', '-show_entries', 'stream_tags=title', '-of', 'csv=p=0', file).toString().trim().replace(/^"|"$/g, '');
    // True for "we" or "It's!", false for "Oh no".
    const isWord = /^\W*[\w']+\W*$/.test(text);
    const heard = await hear([...isWord ? read(lead) : [], ...read(file)]);
    if (even(heard) !== even(isWord ? `Find the word ${text}` : text))
        console.log(`${file}: ${text} -> ${heard}`);
}

function read(file) {
    const bytes = run('ffmpeg', '-nostdin', '-i', file, '-ar', rate, '-ac', '1', '-f', 'f32le', '-');
    // Node may place the bytes anywhere in a larger buffer, but a Float32Array must start at a
    // multiple of 4. The slice copies them to a buffer of their own.
    return new Float32Array(bytes.buffer.slice(bytes.byteOffset, bytes.byteOffset + bytes.length));
}

async function hear(sound) {
    // This is 6400 zeros. The product must stay whole, or new Array throws.
    const silence = new Array(0.4 * rate).fill(0);
    const samples = Float32Array.from([...silence, ...sound, ...silence]);
    const { last_hidden_state: known } = await encoder.run({ input_values: new ort.Tensor('float32', samples, [1, samples.length]) });
    const past = {};
    // Nothing is remembered before the first step, yet the decoder wants every input: these
    // tensors have a length of 0.
    for (let layer = 0; layer < layers; layer++)
        for (const part of ['decoder.key', 'decoder.value', 'encoder.key', 'encoder.value'])
            past[`past_key_values.${layer}.${part}`] = new ort.Tensor('float32', [], [0, heads, 1, size]);

    const heard = [start];
    // Stops a decoder that repeats itself without end. With the silence, 3 s of sound last 3.8 s,
    // so the list ends at 25 pieces, the start included; very short sounds may have 12.
    while (heard.length < Math.max(12, samples.length / rate * quickest)) {
        const isFirst = heard.length === 1;
        // Only the newest piece goes in, as the earlier ones are held in past.
        const answer = await decoder.run({
            input_ids: new ort.Tensor('int64', [BigInt(heard.at(-1))], [1, 1]),
            encoder_hidden_states: known,
            use_cache_branch: new ort.Tensor('bool', [!isFirst]),
            ...past,
        });
        const chances = answer.logits.data;
        if (isFirst)
            chances[end] = -Infinity; // something was said
        // Takes the likeliest piece, and the lower number if two are equal.
        const next = chances.reduce((best, chance, piece) => chance > chances[best] ? piece : best, 0);
        if (next === end)
            break;

        heard.push(next);
        // The first answer fills all entries. Later only the decoder's grow with each piece, while
        // the encoder's depend on the sound alone and are kept.
        for (const key of Object.keys(past))
            if (isFirst || key.includes('decoder'))
                past[key] = answer[key.replace('past_key_values', 'present')];
    }

    return pieces.decode(heard).trim();
}
